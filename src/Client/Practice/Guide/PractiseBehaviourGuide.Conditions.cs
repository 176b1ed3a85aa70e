using Condition = Courtlark.Client.PractiseStepCondition;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Client;

/// <summary>A guided course. This part knows what ends a step. Any one condition does, and the fail list is looked at first.</summary>
public partial class PractiseBehaviourGuide
{
    /// <summary>Tested after every match step, in this order. The other kinds are tested when their event comes.</summary>
    static readonly Condition[] polled =
    [
        Condition.OnGround, Condition.Wait, Condition.InDist, Condition.EnterRow, Condition.ArriveAtPoint, Condition.EnterArea, Condition.EnterState,
        Condition.BlockTiming, Condition.Blocked, Condition.BlockInArea, Condition.BlockTooLate,
        Condition.ReboundTiming, Condition.Rebound, Condition.ReboundInArea, Condition.ReboundTooLate, Condition.Undefended, Condition.Defended,
    ];

    Player? Attacker => ball.m_owner ?? ball.m_actor;

    bool HasCondition(Condition kind) => RunningStep is { } step
        && (step.endCondition?.Exists(entry => entry.Kind == kind) == true || step.failCondition?.Exists(entry => entry.Kind == kind) == true);

    /// <param name="test">Takes an entry's arguments; without it every entry of the kind matches.</param>
    void ValidateCondition(Condition kind, Predicate<List<object>>? test = null)
    {
        if (RunningStep is not { } step)
            return;
        stepFailed = Matches(step.failCondition);
        if (!stepFailed && !Matches(step.endCondition))
            return;
        Log.Info($"PractiseStep, {(stepFailed ? "Fail" : "End")} condition:{kind} matched. step:{step.ID}");
        FinishStep();

        bool Matches(List<(Condition Kind, List<object>? Arguments)>? entries) =>
            entries?.Exists(entry => entry.Kind == kind && (test == null || test(entry.Arguments!))) == true;
    }

    /// <summary>For the kinds whose only argument names the player whom the event is about.</summary>
    void ValidatePlayer(Condition kind, Player? player) => ValidateCondition(kind, arguments => Names(arguments, player));

    bool Names(List<object> arguments, Player? player) => GetPlayer((int)arguments[0]) is { } named && named == player;

    void ListenToBall()
    {
        ball.onGrab += _ => ValidatePlayer(Condition.GrabBall, ball.m_owner);
        ball.onCatch += _ => ValidatePlayer(Condition.CatchBall, ball.m_owner);
        ball.onShoot += _ => ValidatePlayer(Condition.ShootBall, ball.m_actor);
        ball.onHitGround += _ => ValidateCondition(Condition.HitGround);
        match.mCurScene.mBasket.onGoal += (_, _) => ValidateCondition(Condition.Goal);
    }

    void OnPlayerStateChanged(PlayerState? lastState, PlayerState state)
    {
        ValidateCondition(Condition.EnterState, arguments => Names(arguments, state.m_player) && state.m_eState == (State)arguments[1]);
        if (state is { m_eState: State.eHold, m_player.m_bMovedWithBall: true })
            ValidatePlayer(Condition.DoubleDribble, state.m_player);
    }

    void MatchStateMachine.IListener.OnEnterState(MatchState? lastState, MatchState state) =>
        ValidateCondition(Condition.EnterMatchState, arguments => state.m_eState == (MatchState.State)arguments[0]);

    void OnNewTurn(TurnInfo turn)
    {
        if (RunningStep == null || turn.inputs is not [var input, ..])
            return;
        ValidateCondition(Condition.ButtonPress, arguments => input.cmd == (Command)arguments[0]);
        if (stepFinished)
            RestoreTimeScale();
    }

    void PollConditions()
    {
        foreach (var kind in polled)
            if (HasCondition(kind))
                ValidateCondition(kind, arguments => Holds(kind, arguments));
    }

    /// <summary>The player who has to get a rebound in a step reaches it from anywhere, so that nobody is stuck there.</summary>
    void HelpRebounds(PractiseStep step, bool helps)
    {
        foreach (var entry in (step.failCondition ?? []).Concat(step.endCondition ?? []))
            if (entry is (Condition.Rebound, [int index, true]) && GetPlayer(index)?.m_StateMachine.GetState(State.eRebound) is PlayerState_Rebound rebound)
                rebound.m_forceToWin = helps;
    }

    bool Holds(Condition kind, List<object> arguments) => kind switch
    {
        Condition.Wait => (float)arguments[0] <= stepRunningTime,
        Condition.BlockTiming => Attacker is { } attacker && attacker.CurState() is State.eShoot or State.eLayup or State.eDunk
            && CanBeBlocked() == true && attacker.m_blockable.blockable,
        _ => GetPlayer((int)arguments[0]) is { } player && Holds(kind, player, arguments),
    };

    bool Holds(Condition kind, Player player, List<object> arguments)
    {
        var state = player.m_StateMachine.m_curState;
        var expected = arguments is [_, true];
        return kind switch
        {
            Condition.OnGround => player.m_bOnGround,
            Condition.InDist => FindTarget((bool)arguments[1], (string)arguments[2]) is { } target
                && (float)arguments[3] >= HorizontalDistance(player, target) == (bool)arguments[4],
            Condition.EnterRow => FindRow(player) is { } row && row >= (int)arguments[1] && row <= (int)arguments[2],
            Condition.ArriveAtPoint => player.m_moveHelper.arriveAtTarget,
            Condition.EnterArea => (int)player.area == (int)(vesk.proto.msg.Area)arguments[1],
            Condition.EnterState => state?.m_eState == (State)arguments[1],
            Condition.Blocked => state is PlayerState_Block block && block.m_success == expected,
            Condition.BlockInArea => CanBeBlocked() == expected,
            Condition.BlockTooLate => state is PlayerState_Block { m_success: false } block
                && block.m_failReason == (expected ? PlayerState_Block.FailReason.TooLate : PlayerState_Block.FailReason.TooEarly),
            Condition.ReboundTiming => ReboundHelper.InReboundRange(player, null, State.eRebound),
            Condition.Rebound => state is PlayerState_Rebound rebound && rebound.m_success == expected,
            Condition.ReboundInArea => MatchUtils.HorizonalDistance(player.position, ball.position) <= ReboundHelper.GetDefaultMaxDist(player, State.eRebound) == expected,
            Condition.ReboundTooLate => state is PlayerState_Rebound { m_success: false } rebound && rebound.tooLate == expected,
            Condition.Undefended => !player.IsDefended(),
            Condition.Defended => player.IsDefended(),
            _ => false,
        };
    }

    /// <summary>None without an attacker, or when nobody guards him.</summary>
    bool? CanBeBlocked() => Attacker is { m_defenseTarget: { } defender } attacker ? BlockHelper.CanBlockInAreaWithCurrentSkills(defender, attacker, ball, out _) : null;

    Vector3? FindTarget(bool isPlayer, string target)
    {
        if (!isPlayer)
            return GetSceneObject(target)?.Position;
        return GetPlayer(int.TryParse(target, out var index) ? index : -1) is { } player ? IM.Utils.Convert(player.position) : null;
    }

    static float HorizontalDistance(Player player, Vector3 target) => GameUtils.HorizonalDistance(IM.Utils.Convert(player.position), target);

    /// <summary>The ring of the sector grid around the basket in which the player stands.</summary>
    int? FindRow(Player player) => (player.roadPathSectorIdx, match.m_RoadPathManager.m_angleNum) switch
    {
        (-1, _) => null,
        (_, 0) => 0,
        var (sector, angles) => sector / angles,
    };
}
