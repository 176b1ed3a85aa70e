namespace Courtlark.Match;

/// <summary>Chooses how a player catches the pass that flies to it, and when it starts to.</summary>
public sealed class CatchHelper
{
    /// <summary>How likely a catch in the air is fumbled.</summary>
    public static readonly PerMatch<Number> missCatchProb = new(new Number(0, 300));

    public bool enabled = true;

    public CatchHelper(Player player)
    {
    }

    public AnimType catchAnimType { get; set; }

    /// <summary>The pass is a long throw, caught in a jump.</summary>
    public bool isJumpCatch { get; private set; }

    public void OnPass(UBasketball ball, bool isOnDestructionPas)
    {
    }

    public void Update(Number deltaTime)
    {
    }

    public bool GetCatchAnimBeginPos(string anim, out Vector3 outPos, out Number onCatchEventTime)
    {
        outPos = default;
        onCatchEventTime = default;
        return false;
    }

    public Number _CalcAnimBeginTime(string anim, UBasketball ball, out Number eventTime)
    {
        eventTime = default;
        return default;
    }

    public AnimType _DetermineCatchPose(UBasketball ball) => default;

    /// <summary>Passers have no say in the catch.</summary>
    public void SetCatchMotionByPasser(Player passer, Number passSkillValue)
    {
    }
}
