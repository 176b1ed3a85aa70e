namespace Courtlark.Client;

/// <summary>Marks the label of a ticker panel; it has no behaviour.</summary>
public sealed class BasketBallMatchLabel : Component;
