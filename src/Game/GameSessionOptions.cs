namespace Courtlark.Game;

/// <summary>Whose services a session uses: by default those of this machine, on loopback.</summary>
public sealed record GameSessionOptions
{
    /// <summary>A friend's machine, as "name" or "name:port".</summary>
    public string? Host { get; init; }
    public bool IsOpenToLan { get; init; }

    /// <summary>The terminal tells who comes and goes, and when.</summary>
    public bool IsWindowless { get; init; }

    /// <summary>In place of the user's own.</summary>
    public string? DataFolder { get; init; }

    /// <summary>New accounts go straight to the hall.</summary>
    public bool SkipsTutorial { get; init; }
}
