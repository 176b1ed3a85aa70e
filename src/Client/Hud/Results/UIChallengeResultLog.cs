namespace Courtlark.Client;

/// <summary>Marks the log of a result screen; it has no behaviour.</summary>
public sealed class UIChallengeResultLog : Component;
