namespace Courtlark.Client;

/// <summary>Only a name. What the buttons of a match do stands in <see cref="UController"/>.</summary>
public sealed class UICommandButon;
