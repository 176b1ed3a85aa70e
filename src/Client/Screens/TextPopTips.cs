namespace Courtlark.Client;

/// <summary>A line of text that rises and fades.</summary>
public sealed class TextPopTips : Component
{
    public void SetText(string text) { }
}
