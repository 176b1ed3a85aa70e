namespace Courtlark.Match;

/// <summary>Whether a player in a box-out, a dunk or a landing pushes the rivals around him away or over.</summary>
static class BoxoutPush
{
    /// <summary>Cosine of 45 degrees: in front of a player.</summary>
    public static readonly Number front = Math.Cos(Math.PI / 4);

    /// <summary>Cosine of 135 degrees: behind a player.</summary>
    public static readonly Number back = Math.Cos(Math.PI * new Number(0, 750));

    static readonly PerMatch<HedgingHelper> boxoutFallHedging = new(() => new("BoxoutFalldown", ""));

    /// <summary>The side on which a player sees the other.</summary>
    public static EDirection _CalcDir(Player me, Player oppo)
    {
        var direction = me.GetDirToOther(oppo);
        var dot = Vector3.Dot(me.forward, direction);
        if (dot > front)
            return EDirection.eForward;
        if (dot < back)
            return EDirection.eBack;
        return Vector3.Cross(me.forward, direction).y < Number.zero ? EDirection.eLeft : EDirection.eRight;
    }

    public static EDirection _InverseDir(EDirection dir)
    {
        switch (dir)
        {
            case EDirection.eForward: return EDirection.eBack;
            case EDirection.eBack: return EDirection.eForward;
            case EDirection.eRight: return EDirection.eLeft;
            case EDirection.eLeft: return EDirection.eRight;
            default:
                Debug.LogErrorFormat("Invalid dir:{0}", dir);
                return EDirection.eNone;
        }
    }

    /// <summary>Fells a rival behind the player, when the talent for it fires and the contest of strength is won.</summary>
    public static bool _CalcFallDown(Player player, Player oppo, Number strength)
    {
        if (!player.m_buffSystem.ApplyTalentBuff(SkillBuff.BName.BoxoutFallDown)
            || Vector3.Angle(player.GetDirToOther(oppo), player.forward) < 135)
            return false;

        var rate = boxoutFallHedging.Value.Calc(strength, oppo.Attribute("strength"), null);
        var value = player.match.m_random.value;
        Debug.LogFormat("boxoutFall rate:{0},randomValue:{1}", rate, value);
        if (value >= rate)
            return false;

        oppo.m_StateMachine.SetState(PlayerState.State.eBackDown);
        player.mStatistics.data.knock_down++;
        player.m_buffSystem.ApplyTalentBuffCout(SkillBuff.BName.BoxoutFallDown);
        return true;
    }

    /// <summary>Whether the rival's talent keeps him on his feet.</summary>
    public static bool IsProtected(Player pusher, Player rival) => TalentBuff_StrongBodyToBoxout.CheckSkillBuffActive(pusher, rival);

    public static PlayerState_BoxoutKnocked? KnockedState(Player player) =>
        player.m_StateMachine.GetState(PlayerState.State.eBoxoutKnocked) as PlayerState_BoxoutKnocked;

    /// <summary>Whether the player has recovered from the last push.</summary>
    public static bool IsCoolDown(Player player) => KnockedState(player) is { } knocked && knocked.IsCoolDown();

    /// <summary>Sends the rival staggering, or to the floor.</summary>
    /// <param name="dir">The side that the push comes from, as the rival sees it.</param>
    public static void Knock(Player rival, EDirection dir, bool push, bool pushTalent, bool landing = false)
    {
        if (KnockedState(rival) is not { } knocked)
            return;
        knocked.m_dir = dir;
        knocked.m_bPush = push;
        knocked.useBoxoutPushTalent = pushTalent;
        if (landing)
            knocked.useReboundFallDown = true;
        rival.m_StateMachine.SetState(knocked);
    }
}
