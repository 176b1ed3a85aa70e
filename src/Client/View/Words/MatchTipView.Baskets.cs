namespace Courtlark.Client;

/// <summary>What is announced after a basket, one thing after the other: its points, then what it did to the score and, when all return to their places, the lead.</summary>
public sealed partial class MatchTipView
{
    /// <summary>
    /// Seconds until a basket's points have been read, whoever decided the match is in close-up, a word on the court has faded, and the
    /// court is back in the picture.
    /// </summary>
    public const float AFTER_POINTS = 1.5f, AFTER_BASKET = 0.9f, AFTER_CALL = 1.3f, AFTER_FACES = 3.2f;

    /// <summary>Scale of the points for a basket, a three and a dunk.</summary>
    const float POINTS = 0.6f, FAR_POINTS = 0.7f, DUNK_POINTS = 0.78f;

    /// <summary>The points' plate in the template's units: how much wider it is than the text, and its height.</summary>
    static readonly Vector2 pointsPlate = new(68, 150);

    /// <summary>Units from the ring to the points, beside the backboard, and by which the word for the shot overlaps their plate.</summary>
    static readonly Vector2 besideBoard = new(150, 30);
    const float OVERLAP = 10;

    readonly List<(float At, Action Tell)> news = [];

    SceneObject? pointsTip;

    /// <summary>Units from the middle of the points to the word for the shot.</summary>
    float wordBelow;

    /// <summary>Shows what a basket was worth, near the ring and in the team's colour.</summary>
    public void ShowPoints(Team team, int count)
    {
        pointsTip = Float(points, Ring, $"+{count}", Badge.Of(team));
        ArrangePoints();
    }

    /// <summary>Places the points, with the word for the shot below them, as one sign.</summary>
    void ArrangePoints()
    {
        if (pointsTip == null || pointsTip.GetBelow<Label>(inactive: true) is not { } figure)
            return;
        var sign = pointsTip;
        var scale = PointsScale;
        var size = new Vector2(figure.TextSize.X + pointsPlate.X, pointsPlate.Y) * scale;
        var word = IsWordAt(m_basketTipNode) ? Find("PlayerTip")!.sprite : null;
        var below = word == null ? 0 : word.Height - OVERLAP;
        sign.Scale = new(scale);
        figure.Object.LocalPosition = new(0, below / 2 / scale, 0);
        wordBelow = -size.Y / 2;
        room.Add(sign, new(Math.Max(size.X, word?.Width ?? 0), size.Y + below), () => Ring, besideBoard, () =>
        {
            Fade(sign);
            if (m_basketTipNode != null)
                AlphaTween.Start(m_basketTipNode, LEAVING, 0);
        });
    }

    float PointsScale => _match.mCurScene.mBall switch
    {
        { m_isDunk: true } => DUNK_POINTS,
        { m_pt: >= CoreConst.PT_3 } => FAR_POINTS,
        _ => POINTS,
    };

    /// <param name="atlasName">null for the match's own atlas.</param>
    public void ShowBasketTip(Player? player, string tipSprite, string? atlasName)
    {
        if (!IsForMainRole(player))
            return;
        var node = m_basketTipNode = TakeNode(m_basketTipNode, "BasketTip");
        node.GetOrAdd<Widget>();
        AlphaTween.Start(node, 0, 1);
        Rise(node, tipSprite, atlasName ?? ATLAS, default, 0);
        ArrangePoints();
        UpdateBasketTip();
    }

    public void UpdateBasketTip()
    {
        if (m_basketTipNode == null)
            return;
        if (pointsTip == null)
            PlaceOver(m_basketTipNode, Ring);
        else
            m_basketTipNode.LocalPosition = pointsTip.LocalPosition + new Vector3(0, wordBelow, 0);
    }

    void EndPoints()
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

    /// <summary>Seconds of the countdown before a play that belong to the coach.</summary>
    static readonly Number COACH_FIRST = new(0, 800);

    /// <summary>Achievements since the last play. Only the greatest gets a card, before the next play, when there is time to read it.</summary>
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
