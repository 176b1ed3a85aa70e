namespace Courtlark.Client;

/// <summary>
/// What a basket says, one thing after the other: what it was worth, then what it did to the score, and when all go to their places, how far
/// the teams are apart.
/// </summary>
public sealed partial class MatchTipView
{
    /// <summary>Seconds until the points of a basket have been read, whoever decided the match is seen from near, a word on the court has faded, and the court is back in the picture.</summary>
    public const float AFTER_POINTS = 1.5f, AFTER_BASKET = 1.2f, AFTER_CALL = 1.3f, AFTER_FACES = 3.2f;

    /// <summary>How much larger the points for a dunk and for a three are.</summary>
    const float DUNK_POINTS = 1.45f, FAR_POINTS = 1.25f;

    /// <summary>Units from the ring to the word for a shot, below the points.</summary>
    static readonly Vector3 belowPoints = new(146, -82, 0);

    readonly List<(float At, Action Tell)> news = [];

    /// <summary>Stays at the ring while the camera moves.</summary>
    SceneObject? pointsTip;

    /// <summary>What a goal was worth, at the ring that it fell through and in the colour of the kit.</summary>
    public void ShowPoints(Team team, int count)
    {
        pointsTip = Float(points, Ring, $"+{count}", MatchView.IsHost(team) ? hostPoints : guestPoints);
        pointsTip?.Scale = PointsScale * Vector3.One;
    }

    float PointsScale => _match.mCurScene.mBall switch
    {
        { m_isDunk: true } => DUNK_POINTS,
        { m_pt: >= CoreConst.PT_3 } => FAR_POINTS,
        _ => 1,
    };

    /// <param name="atlasName">None for the match's own.</param>
    public void ShowBasketTip(Player? player, string tipSprite, string? atlasName)
    {
        if (!IsForMainRole(player))
            return;
        m_basketTipNode = TakeNode(m_basketTipNode, "BasketTip");
        Rise(m_basketTipNode, tipSprite, atlasName ?? ATLAS, belowPoints * PointsScale);
        UpdateBasketTip();
    }

    public void UpdateBasketTip()
    {
        if (m_basketTipNode != null)
            PlaceOver(m_basketTipNode, Ring);
        if (pointsTip != null)
            PlaceOver(pointsTip, Ring);
    }

    /// <summary>The picture belongs to the scorer now.</summary>
    public void EndPoints()
    {
        pointsTip?.DestroyNow();
        if (Find("PlayerTip") is { } word && word.root.Parent == m_basketTipNode)
            word.root.Active = false;
    }

    static bool RunsBy => TurnController.Instance.RunsBy;

    /// <param name="after">Seconds from now.</param>
    public void Tell(float after, Action tell)
    {
        if (enabled && !RunsBy)
            news.Add((Clock.Now + after, tell));
    }

    /// <summary>Seconds into the count before a play in which the coach comes first.</summary>
    static readonly Number COACH_FIRST = new(0, 800);

    /// <summary>During play nobody has time to read a card, and before the next one for one only: the greatest.</summary>
    readonly List<(Player Player, MatchAchievement Feat)> feats = [];

    public void TellFeat(Player player, MatchAchievement feat)
    {
        if (!enabled || RunsBy)
            return;
        feats.Insert(0, (player, feat));
    }

    void TellFeats()
    {
        if (feats.Count == 0 || _match.m_stateMachine.m_curState is not MatchStateBegin begin || begin.countTime < COACH_FIRST
            || _matchView is { coachView.IsShown: true } or { assistTipView.IsShown: true })
            return;
        var (player, greatest) = feats.MaxBy(one => one.Feat.level);
        ShowMatchAchievement(player, greatest);
        feats.Clear();
    }

    void TellNews()
    {
        for (var i = 0; i < news.Count; i++)
        {
            var (at, tell) = news[i];
            if (Clock.Now < at)
                continue;
            news.RemoveAt(i--);
            if (!_match.IsInState(MatchState.State.eOver))
                tell();
        }
    }
}
