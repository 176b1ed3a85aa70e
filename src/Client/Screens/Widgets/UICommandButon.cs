namespace Courtlark.Client;

/// <summary>Has no behaviour.</summary>
public sealed class UICommandButon;
