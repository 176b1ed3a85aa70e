namespace Courtlark.Client;

/// <summary>Swaps the image of a back button while it is pressed.</summary>
public sealed class ReturnButton : Component
{
    Sprite _sprite = null!;

    public void ButtonPressed(bool isPressed) => _sprite.Image = isPressed ? "return_pressed" : "return";

    protected override void OnCreated()
    {
        _sprite = Object.Need<Sprite>();
        Object.On.Press += (_, isDown) => ButtonPressed(isDown);
    }
}
