namespace Courtlark.Client;

public sealed class MatchEffectData
{
    public string SceneName = "";

    /// <summary>Kind 2 removes only the object's animators, any other the object.</summary>
    public List<(uint Kind, string Name)> Effects = [];
}
