namespace Courtlark.Client;

/// <summary>Feels how hard a widget is pressed.</summary>
public sealed class UI3DTouchTool : Component
{
    public Action? On3DTouch;
    public Action? OnPressExit;
}
