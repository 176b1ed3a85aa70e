namespace Courtlark.Client;

/// <summary>Lets parts of an outfit move when their wearer makes a notable play.</summary>
public sealed class FashionAnimController(Player player, SceneObject? go)
{
    readonly Player _player = player;
    readonly SceneObject? model = go;

    public void RegisterListeners() { }
    public void UnregisterListeners() { }
}
