using AnimAttr = Courtlark.Match.PlayerAnimAttribute.AnimAttr;

namespace Courtlark.Match;

/// <summary>The table of a body type: the speeds at which its clips were sampled, and what the clips need beyond the samples.</summary>
public sealed class PlayerAttributes
{
    public Number initWithOutRunSpeed;
    public Number initWithRunSpeed;
    public Number initWithOutRushSpeed;
    public Number initWithRushSpeed;
    public Number initDefenseSpeed;
    public Number initBackToBackSpeed;
    public Number turningSpeed;
    public Number speedPassBall;

    /// <summary>By kind of action, then by clip. All players of the body type share the entries.</summary>
    public readonly OrderedDictionary<string, OrderedDictionary<string, AnimAttr>> animItemAttrs = [];
}
