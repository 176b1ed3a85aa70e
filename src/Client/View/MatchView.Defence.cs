using AnimEvent = Courtlark.Match.PlayerActionEventHandler.AnimEvent;

namespace Courtlark.Client;

/// <summary>How a defender's success is celebrated.</summary>
public partial class MatchView
{
    /// <summary>Seconds that two players who clash over the ball stand still, and the ball with them. The match goes on.</summary>
    public const float HIT_TIME = 0.1f;

    /// <summary>Seconds that a success or a loss shows on a player's face.</summary>
    public const float MOOD_TIME = 1.3f;

    /// <summary>Seconds for which spectators cheer a block or a steal.</summary>
    const float APPLAUSE_TIME = 1.8f;

    /// <summary>Seconds for which all stand still when somebody wins the ball, and when the followed player does.</summary>
    const float WON_TIME = 0.1f, OWN_WON_TIME = 0.17f;

    const string BALL_WON = "Prefab/Effect/BallWon";

    /// <summary>Metres to a rival who could have had the rebound, and to one who stands still with a thief.</summary>
    const float REBOUND_RIVAL = 1.5f, STEAL_RIVAL = 1.8f;

    /// <summary>Metres above the floor, so that the word doesn't hide a player who dives for the ball.</summary>
    const float CALL_HEIGHT = 2;

    public void ShowBlock(Player blocker, Player? attacker, Vector3 place)
    {
        if (!enabled)
            return;
        foreach (var player in _match.playerMgr.m_Players)
            ViewOf(player)?.Halt(HIT_TIME);
        if (ViewOf(blocker) is { } winner)
        {
            Honour(winner);
            winner.Reaction.Exult();
        }
        ViewOf(attacker)?.Reaction.Rue();
        ApplaudWith(blocker);
        m_cam?.PunchIn(place);
        Breathe(missed: false);
        sceneView?.Cheer(APPLAUSE_TIME);
        tipView?.Call(DefenceCall.Block, blocker.m_team, () => place);
    }

    /// <summary>Nobody defends at the tip-off.</summary>
    public void CallDefence(DefenceCall what, Player player)
    {
        if (!enabled || !_match.IsInState(MatchState.State.ePlaying) || ViewOf(player) is not { model.head: { } head } view)
            return;
        tipView?.Call(what, player.m_team, () => view.Feet with { Y = CALL_HEIGHT });
        view.Mood.Show(Face.Grin, MOOD_TIME);
        if (what == DefenceCall.Rebound)
            return;
        RueLoss(view);
        ShowWin(view, head.Position);
    }

    /// <summary>His hand has met a rival's ball. Unless he holds it now, it isn't won yet.</summary>
    public void CallHit(DefenceCall won, Player player)
    {
        if (player.m_bWithBall)
            CallDefence(won, player);
        else if (enabled && _match.IsInState(MatchState.State.ePlaying) && ViewOf(player) is { } view && NearestRival(player) is { } rival)
            ShowTouch(view, rival);
    }

    void ShowTouch(PlayerView view, Player rival)
    {
        view.Mood.Show(Face.Grin, MOOD_TIME);
        RueLoss(view);
        view.Ball?.ShowTouch();
        m_cam?.Shove(IM.Utils.Convert(view.player.position - rival.position));
        view.Halt(HIT_TIME);
        if ((float)rival.GetDistToOther(view.player) < STEAL_RIVAL)
            ViewOf(rival)?.Halt(HIT_TIME);
    }

    void RueLoss(PlayerView thief)
    {
        if (thief.Ball?.LastOwner is { } loser && loser.m_team != thief.player.m_team)
            ViewOf(loser)?.Reaction.Rue();
    }

    /// <summary>The ball has changed sides: everybody stands still for a moment, to honour whoever won it.</summary>
    void ShowWin(PlayerView winner, Vector3 place)
    {
        winner.Ball?.ShowSteal();
        Honour(winner);
        m_cam?.PunchIn(place);
        sceneView?.Cheer(APPLAUSE_TIME);
        Sound?.CheerWin(winner.player);
        foreach (var player in _match.playerMgr.m_Players)
            ViewOf(player)?.Halt(winner.IsMainRole ? OWN_WON_TIME : WON_TIME);
        ApplaudWith(winner.player);
    }

    /// <summary>His shirt shines, and a ring runs over the floor below him.</summary>
    public void Honour(PlayerView one)
    {
        one.Flash();
        ShowEffect(BALL_WON, one.Feet with { Y = 0 }, one.player.m_team);
    }

    void ApplaudWith(Player winner)
    {
        foreach (var friend in winner.m_team.m_members)
            if (friend != winner)
                ViewOf(friend)?.Reaction.Applaud();
    }

    /// <summary>The nearest rival has knocked the ball out of the holder's hands.</summary>
    public void ShowKnockedLoose(Player holder)
    {
        if (!enabled || !_match.IsInState(MatchState.State.ePlaying) || ViewOf(holder) is not { Ball: { gameObject: not null } view } || NearestRival(holder) is not { } defender)
            return;
        view.ShowTouch();
        ViewOf(holder)?.Halt(HIT_TIME);
        ViewOf(defender)?.Halt(HIT_TIME);
    }

    /// <summary>A steal during a dribble move has an event of its own, which comes even if the ball has gone by then. Any other steal sends both.</summary>
    public static bool IsSteal(AnimEvent animEvent, Player sender) =>
        animEvent == AnimEvent.eSteal || animEvent == AnimEvent.eStealGetBall && sender.m_bWithBall && sender.CurState() != PlayerState.State.eSteal;

    /// <summary>A rival was near enough to get the ball instead of him.</summary>
    public static bool IsContested(Player rebounder) =>
        NearestRival(rebounder) is { } rival && (float)rival.GetDistToOther(rebounder) < REBOUND_RIVAL;

    public static Player? NearestRival(Player player)
    {
        Player? nearest = null;
        foreach (var rival in player.rivalTeam.m_members)
            if (nearest == null || rival.GetDistToOther(player) < nearest.GetDistToOther(player))
                nearest = rival;
        return nearest;
    }
}
