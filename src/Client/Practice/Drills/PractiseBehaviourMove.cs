namespace Courtlark.Client;

/// <summary>Teaches the stick: pick up the ball, then carry it to a mark. It is all tutorial.</summary>
public sealed class PractiseBehaviourMove : Drill
{
    public enum Step { None, GrabBall, Move1, Complete }

    const int GRAB_TIP = 0, MOVE_TIP = 1, DONE_TIP = 2, KEEP_GOING_TIP = 3, BALL_LABEL = 4, TARGET_LABEL = 5;
    const float TIP_DELAY = 0.5f, RETURN_DELAY = 2;

    /// <summary>Metres from the target within which it is reached.</summary>
    static readonly Number TARGET_RADIUS = Number.one;

    public Action? onOver;
    Step _step;
    SceneObject _obj_effect = null!, _tip_on_scene = null!, ballPos = null!, movePosGo = null!;
    bool isGuidePressed;

    protected override bool HasExercise => false;

    public override bool IsCommandValid(Command command) => false;

    protected override void OnFirstStart()
    {
        _obj_effect = LoadTemplate("Prefab/Indicator/Position").Copy();
        ballPos = CreatePoint("ballPos", Points.PractiseMovePos.ball_transform);
        movePosGo = CreatePoint("move1Pos", Points.PractiseMovePos.move1_transform);
        _tip_on_scene = CreateUIEffect("Prefab/GUI/TipOnScene", ballPos);
        matchView.HideSignal();
    }

    static SceneObject CreatePoint(string name, IM.Transform place) =>
        new(name) { Position = IM.Utils.Convert(place.position), Rotation = IM.Utils.Convert(place.rotation) };

    protected override void OnStart()
    {
        base.OnStart();
        isGuidePressed = false;
        matchView.ShowTouchGuide(OnTouchGuidePress, false, 0);
        BeginPlay();
        MainRole.DropBall(IM.Vector3.zero);
        MainRole.m_StateMachine.SetState(PlayerState.State.eStand);
        Ball.SetInitPos(Points.PractiseMovePos.ball_transform.position with { y = Ball.m_ballRadius });
        Ball.m_ballState = BallState.eLoseBall;
        match.ResetPlayerPos();
        ShowTip(GRAB_TIP, arrow: false);
        PointAt(ballPos, BALL_LABEL);
        _step = Step.GrabBall;
    }

    void PointAt(SceneObject point, int label)
    {
        _obj_effect.Parent = point;
        _obj_effect.LocalPosition = Vector3.Zero;
        _obj_effect.Active = _tip_on_scene.Active = true;
        SetUIEffect(_tip_on_scene, point);
        _tip_on_scene.Need<Label>("Tip").Text = TipText(label);
    }

    void OnTouchGuidePress(SceneObject stick, bool down)
    {
        if (!isGuidePressed && _step == Step.GrabBall)
            Run(Encourage());
        isGuidePressed = true;
    }

    IEnumerator<Wait> Encourage()
    {
        HideTip();
        yield return Wait.Seconds(TIP_DELAY);
        if (_step == Step.GrabBall)
            ShowTip(KEEP_GOING_TIP, arrow: false);
    }

    public override void GameUpdate(Number deltaTime)
    {
        base.GameUpdate(deltaTime);
        if (_step == Step.GrabBall && Ball.m_owner != null)
        {
            matchView.ShowIconTip(true);
            ShowTip(MOVE_TIP, arrow: false);
            matchView.ShowTouchGuide(null, false, 0);
            PointAt(movePosGo, TARGET_LABEL);
            _step = Step.Move1;
        }
        else if (_step == Step.Move1 && MatchUtils.HorizonalDistance(MainRole.position, Points.PractiseMovePos.move1_transform.position) <= TARGET_RADIUS)
            Complete();
    }

    void Complete()
    {
        matchView.ShowIconTip(true);
        ShowTip(DONE_TIP, arrow: false);
        _obj_effect.Active = _tip_on_scene.Active = false;
        matchView.HideTouchGuide();
        _step = Step.Complete;
        onOver?.Invoke();
        if (WasPassed)
            After(RETURN_DELAY, ReturnToList);
        else
            Run(Step_Complete(true));
    }
}
