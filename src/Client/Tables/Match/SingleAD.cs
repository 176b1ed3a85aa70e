namespace Courtlark.Client;

/// <summary>An advertising board.</summary>
public sealed class SingleAD
{
    /// <summary>Its name or path under the scene's advertising root.</summary>
    public string node = "";
    public string texture = "";

    /// <summary>Whether it is shown.</summary>
    public bool flag;
}
