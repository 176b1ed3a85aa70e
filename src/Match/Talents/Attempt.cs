using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Match;

/// <summary>What talents hear of shots, layups and dunks: of a dunk whether it scores, of the others a list of flags.</summary>
static class Attempt
{
    public const int SCORED = 1;
    /// <summary>A shot from the middle, near or special area.</summary>
    public const int INSIDE = 2;
    public const int FAR = 3;

    /// <summary>Whether the attempt scores; null when the event is no attempt.</summary>
    public static bool? Scores(AnimEvent animEvent, object? context) => (animEvent, context) switch
    {
        (AnimEvent.eShoot or AnimEvent.eLayup, IReadOnlyList<bool> { Count: > SCORED } flags) => flags[SCORED],
        (AnimEvent.eDunk, bool scores) => scores,
        _ => null,
    };
}
