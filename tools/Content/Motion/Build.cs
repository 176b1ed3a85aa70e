namespace Courtlark.Content.Motion;

/// <summary>How a build of body moves. Recipes are the same for all; only these factors differ.</summary>
/// <param name="Number">The body type's number in the match.</param>
/// <param name="Jump">How high it jumps. Dunks are as high for everyone: the rim is.</param>
/// <param name="Width">How wide it stands.</param>
/// <param name="Sink">How far and how long it gives way after a landing.</param>
/// <param name="Sway">How much it rolls from foot to foot.</param>
/// <param name="Lag">How late the arms follow.</param>
/// <param name="Knee">How high it lifts its feet.</param>
sealed record Build(int Number, float Jump, float Width, float Sink, float Sway, float Lag, float Knee)
{
    public static readonly Build Lean = new(1, 1, 1, 1, 1, 1, 1);
    public static readonly Build Heavy = new(2, .82f, 1.16f, 1.25f, 1.45f, 1.5f, .80f);
}
