namespace Courtlark.Client;

/// <summary>What the drills share: the coach's tips, the restart of a play, and the tutorial's frozen moment.</summary>
public abstract class Drill : PractiseBehaviour
{
    /// <summary>The command that the frozen match waits for.</summary>
    Command? awaited;

    /// <summary>The first button at that moment. A player who pressed it too early only has to let go.</summary>
    bool wasDown;

    /// <summary>For choices that don't have to be the same whenever the match is replayed.</summary>
    public Random Unseeded { get; set; } = Random.Shared;

    protected static MatchPointsConfig Points => ConfigManager.Instance.GetConfig<MatchPointsConfig>();
    protected Player MainRole => match.m_homeTeam.m_members[0];
    protected UBasketball Ball => match.mCurScene.mBall!;

    static bool IsFirstButtonDown => GameSystem.Instance.mClient!.mInputManager.CmdBtnClicked[0];

    /// <summary>The floor under the basket.</summary>
    protected IM.Vector3 BasketPoint => match.mCurScene.mBasket.m_vShootTarget.xz.x0z;

    /// <summary>Whether the user's player follows the input. <see cref="InputReader.enabled"/> is whether it is read at all.</summary>
    protected bool FollowsInput { set => MainRole.m_inputDispatcher?.m_enable = value; }

    /// <summary>A random direction, but not towards the basket.</summary>
    public static IM.Vector3 DrawDirection(IM.Random random) => Direction(random.Range((Number)90, (Number)270));

    /// <summary>Degrees clockwise from the way to the basket.</summary>
    public static IM.Vector3 Direction(Number bearing) => IM.Quaternion.AngleAxis(bearing, IM.Vector3.up) * IM.Vector3.forward;

    protected static void Place(Player player, IM.Vector3 position, IM.Vector3 facing)
    {
        player.position = position;
        player.forward = facing;
    }

    protected string TipText(int index) => practise.tips?.ElementAtOrDefault(index)
        ?? throw new FormatException($"Practice {practise.ID} needs at least {index + 1} tips.");

    /// <param name="arrow">A click or a key goes on from here.</param>
    protected void ShowTip(int index, bool arrow)
    {
        matchView.ShowGuideTip();
        matchView.tip = TipText(index);
        if (arrow)
            matchView.ShowTipArrow();
        else
            matchView.HideTipArrow();
    }

    /// <summary>The arrow goes too, or the panel would keep clicks from the stick and the buttons.</summary>
    protected void HideTip()
    {
        matchView.HideGuideTip();
        matchView.HideTipArrow();
    }

    /// <summary>In the tutorial, the button of a valid command is lit.</summary>
    protected void Highlight(Command command, bool condition = true) =>
        matchView.HighlightButton(command, in_tutorial && IsCommandValid(command) && condition);

    /// <summary>Places everybody for a new play, with the ball at the first of the attacking team. The closing scene is not broken off.</summary>
    protected void BeginPlay(bool homeAttacks = true)
    {
        if (match.over)
            return;
        var (offense, defense) = homeAttacks ? (match.m_homeTeam, match.m_awayTeam) : (match.m_awayTeam, match.m_homeTeam);
        offense.m_role = GameMatch.MatchRole.eOffense;
        defense.m_role = GameMatch.MatchRole.eDefense;
        offense.initialBallHolderIndex = 0;
        match.m_stateMachine.SetState(MatchState.State.eBegin);
    }

    protected void GiveBall(Player player)
    {
        if (Ball.m_owner == player)
            return;
        if (Ball.m_owner is { } holder)
        {
            holder.DropBall(IM.Vector3.zero);
            holder.m_StateMachine.SetState(PlayerState.State.eStand, true);
        }
        player.GrabBall(Ball, false);
    }

    /// <summary>Stops the match until the first button is pressed or let go; the command then starts at exactly this moment.</summary>
    protected void FreezeFor(Command command)
    {
        awaited = command;
        wasDown = IsFirstButtonDown;
        Pause(true);
        InputReader.Instance.enabled = true;
        InputReader.Instance.Update(match, matchView);
    }

    protected override void ViewUpdate(float deltaTime)
    {
        base.ViewUpdate(deltaTime);
        if (awaited is not { } command || IsFirstButtonDown == wasDown || FocusFrame.Topmost != null)
            return;
        awaited = null;
        VirtualGameServer.Instance?.ForceExecCmd(command);
        Pause(false);
    }
}
