namespace Courtlark.Client;

/// <summary>An application version of three parts, such as 1.5.1.</summary>
public sealed class AppVersionFormat
{
    public readonly string? Ver;

    /// <summary>The first two parts.</summary>
    public readonly string BigVer = "";
    public readonly int LastVer;
    public readonly bool IsValide;

    public AppVersionFormat(string? text)
    {
        Ver = text;
        if (text?.Split('.') is [var major, var minor, var last] && int.TryParse(last, out LastVer))
            (BigVer, IsValide) = ($"{major}.{minor}", true);
    }
}
