using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Client;

/// <summary>What his face shows.</summary>
public sealed partial class PlayerView
{
    Face Look => GladTeam is not { } glad ? LookInPlay : _player.m_team == glad ? Face.Laugh : PlaysAlong ? Face.Own : Face.Sulk;

    /// <summary>He is in the scorer's show.</summary>
    bool PlaysAlong => _player.match.m_stateMachine.m_curState is MatchStateGoalSpecial { waitUntil: true };

    Face LookInPlay => _player.CurState() switch
    {
        State.eBlock or State.eRebound or State.eReboundingBall or State.eBodyThrowCatch or State.eDunk or State.eFollowingDunk or State.aAlleyoopDunk
            or State.eLayup or State.eFollowingLayup or State.eBoxout or State.eBoxoutCompete or State.eBackCompete => Face.Grit,
        State.eBlocked or State.eStolen or State.eCrossed => Face.Gasp,
        State.eKnocked or State.eBoxoutKnocked or State.eCrossedDown or State.eBackDown or State.eFall or State.eFallGround or State.eFallLostBall
            or State.eReboundFallDown or State.eDunkHitFall => Face.Wince,
        _ => Face.Own,
    };

    /// <summary>Who has just scored or won.</summary>
    Team? GladTeam => _player.match.m_stateMachine.m_curState switch
    {
        MatchStateScored => _player.match.m_offenseTeam,
        { m_eState: MatchState.State.eOver } => _matchView.GetWinTeam(),
        _ => null,
    };
}
