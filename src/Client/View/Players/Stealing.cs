namespace Courtlark.Client;

/// <summary>The match takes a dribble or a pass from a rival at a moment, wherever the ball is drawn. Here a hand is on it by then.</summary>
public sealed class Stealing(PlayerView view)
{
    /// <summary>Metres to the ball holder beyond which a steal grabs at nothing.</summary>
    public const float DISTANCE = 2.2f;

    /// <summary>Seconds before the touch at which his arm goes out, in which it does so, and in which it comes back.</summary>
    const float EARLY = 0.2f, OUT_TIME = 0.12f, BACK_TIME = 0.35f;

    /// <summary>Most metres that his hand moves away from its clip.</summary>
    const float LONGEST = 0.9f;

    /// <summary>Metres across the picture from his middle to a pass that he touches, so that he doesn't hide it.</summary>
    const float BESIDE_BODY = 0.5f;

    /// <summary>Metres from his palm to the middle of the ball as he tries to win it: only if he does, he touches it.</summary>
    const float TRYING = 0.3f;

    /// <summary>Seconds that count as left until a touch that is due, or that lasts.</summary>
    const float SOON = 0.01f;

    readonly Player player = view.player;

    /// <summary>The palm that goes for a rival's ball: the nearer one when he begins.</summary>
    SceneObject? palm;

    /// <summary>The palm that did so last, and its blend weight, 0 to 1.</summary>
    SceneObject? outstretched;
    float reaching;

    public bool IsUnderWay => palm != null;

    /// <summary>He is about to touch a pass of the other side.</summary>
    public bool IsIntercepting => player.CurState() == PlayerState.State.eInterception
        && player.match.mCurScene.mBall is { m_owner: null, m_ballState: BallState.eUseBall_Pass } ball && ball.m_interceptor == player;

    /// <summary>The palm that is about to touch a rival's ball, and in how many seconds. It stays there while the two stand still.</summary>
    public (SceneObject Palm, float Left)? FindTouch()
    {
        if (palm is not { } own)
            return null;
        var left = SecondsLeft;
        return left > 0 ? (own, left) : view.IsHalted ? (own, SOON) : null;
    }

    float SecondsLeft => player.m_StateMachine?.m_curState switch
    {
        PlayerState_Steal when player.match.mCurScene.mBall?.m_owner is { } holder && holder.m_team != player.m_team && (float)player.GetDistToOther(holder) < DISTANCE =>
            view.SecondsToEvent("OnSteal"),
        DefenseCrossSteal { crosser.m_bWithBall: true } slide => SecondsTo(slide),
        PlayerState_DefenseCross { crosser: { m_bWithBall: true } crosser } when crosser.CurState() == PlayerState.State.eFallLostBall =>
            view.matchView.ViewOf(crosser)?.SecondsToEvent("OnLostBall") ?? 0,
        PlayerState_Interception when IsIntercepting => Math.Max(view.SecondsTo(PlayerState.State.eInterception, "OnBlock"), SOON),
        _ => 0,
    };

    /// <summary>The match counts from the beginning of the slide, however fast its clip plays, and takes the ball in its next step.</summary>
    float SecondsTo(DefenseCrossSteal slide) => Math.Max((float)(TimeOf(slide) - ((PlayerState)slide).time), SOON);

    Number TimeOf(DefenseCrossSteal slide) => view.KeyTime(slide.m_eState, slide is PlayerState_DefenseCrossStealBallEarly ? "OnSteal" : "OnCatchBall");

    /// <summary>Where he touches a pass: beside his body in the picture, on the side from which it comes.</summary>
    public Vector3 PlaceToIntercept(UBasketball pass)
    {
        var place = IM.Utils.Convert(pass.m_interceptedPos);
        var side = pass.m_passer is { } passer && (float)passer.position.x < view.Feet.X ? -1 : 1;
        place.X = view.Feet.X + side * Math.Max(side * (place.X - view.Feet.X), BESIDE_BODY);
        return place;
    }

    public void Prepare()
    {
        // The hands close at the right moment.
        if (player.m_StateMachine?.m_curState is DefenseCrossSteal slide && view.animView?.animation?.State(slide.curAction) is { } clip)
            clip.Speed = slide.crosser.m_bWithBall ? Math.Max((float)TimeOf(slide) - clip.Time, 0) / SecondsTo(slide) : 1;
        ChoosePalm();
    }

    void ChoosePalm()
    {
        if (SecondsLeft <= 0)
        {
            if (!view.IsHalted)
                palm = null;
        }
        else if (palm == null && view.PlayedBall is { } ball && view.model is { palms: [{ } right, { } left] })
            palm = Vector3.Distance(right.Position, ball) < Vector3.Distance(left.Position, ball) ? right : left;
    }

    /// <summary>Stretches the arm out to the ball, and takes it back.</summary>
    public void Stretch(Vector3? ball, float deltaTime)
    {
        var isNear = FindTouch() is { Left: < EARLY };
        if (isNear)
            outstretched = palm;
        reaching = Move.Towards(reaching, isNear ? 1 : 0, deltaTime / (isNear ? OUT_TIME : BACK_TIME));
        if (reaching > 0 && ball != null)
            Palm.Lay(outstretched!, ball.Value, reaching, LONGEST, player.CurState() == PlayerState.State.eSteal && !view.IsHalted ? TRYING : Palm.GRIP);
    }
}
