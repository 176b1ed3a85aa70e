namespace Courtlark.Client;

/// <summary>
/// The situation that a tip is about. It is over as soon as the other team gets the ball, the player jumps or controls somebody else, or a
/// key that the tip names does something else.
/// </summary>
public sealed class TipMoment(MatchView view, params Command[] keys)
{
    /// <summary>Seconds of the countdown during which there is still time to read a tip.</summary>
    static readonly Number TIME_TO_READ = new(1, 500);

    static readonly Number LAST_SECONDS = 30;

    readonly Player? player = view.mainRole;
    readonly GameMatch.MatchRole? role = view.mainRole?.m_team.m_role;

    public bool IsOver => player is not { m_bOnGround: true } || view.mainRole != player || player.m_team.m_role != role
        || view.match.IsInState(MatchState.State.ePlaying) && HasOtherKeys;

    bool HasOtherKeys
    {
        get
        {
            foreach (var key in keys)
                if (view.m_uiController?.GetButton(key) is not { btn.Enabled: true } button || button.cmd != key)
                    return true;
            return false;
        }
    }

    /// <summary>In overtime and the last seconds, when nobody wants to read tips.</summary>
    public static bool IsNearEnd(GameMatch match) => match.m_gameTime is var clock && (clock.m_bOverTime || clock.m_gameMatchCountEnable && clock.remainingTime < LAST_SECONDS);

    /// <summary>The countdown has just begun, and everybody waits for the play.</summary>
    public static bool IsBeforePlay(GameMatch match) => match.m_stateMachine.m_curState is MatchStateBegin begin && begin.countTime < TIME_TO_READ;

    public static bool WillAttack(Player player) => IsBeforePlay(player.match) && player.m_team.m_role == GameMatch.MatchRole.eOffense;

    /// <summary>Whether the player can still use a tip about a failed move. Praise for a defence fits until the opponents have the ball again.</summary>
    public static bool Suits(Player player, Command command, SkillFailReason reason) => reason switch
    {
        SkillFailReason.BestDefend or SkillFailReason.ValideDefend => player.match.mCurScene.mBall?.m_owner?.m_team != player.rivalTeam,
        // Over once the player does what the tip says: passes the ball on, or shoots.
        SkillFailReason.LongHolding or SkillFailReason.FakeShootRateDown => player.m_bWithBall && player.CurState() is PlayerState.State.eStand
            or PlayerState.State.eHold or PlayerState.State.eRun or PlayerState.State.eRush or PlayerState.State.eRushTurning,
        _ when command == Command.Shoot => player.m_team.m_role == GameMatch.MatchRole.eOffense && player.match.IsInState(MatchState.State.eBegin),
        _ => player.match.mCurScene.mBall?.m_owner?.m_team != player.m_team,
    };
}
