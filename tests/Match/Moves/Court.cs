using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

/// <summary>
/// Two against two in open play, everybody at the controls: a hero, the rival he is matched with, and a team-mate for each.
/// Places are metres to the right of the rim and in front of it, so on the middle line the stick's forward is the way to the basket.
/// </summary>
sealed class Court
{
    const int Patience = 80;

    readonly GameMatch match;
    readonly Player[] players;
    readonly Dictionary<string, (Command Command, InputDirection Stick)> held = [];

    /// <param name="equipped">A skill in the hero's first slot; 0 for none.</param>
    public Court(uint seed, uint hero, uint rival, uint mate, uint equipped = 0)
    {
        var data = TestMatch.Data(MatchType.MT_NORMAL, 0, 0, LeagueType.LT_ENTERTAINMENT);
        (data.random_seed, data.enable_trace) = (seed, 0);
        uint[] roles = [hero, mate, rival, 1002];
        for (var i = 0; i < roles.Length; i++)
            data.role_players.Add(TestMatch.Account(100 + i, home: i < 2, i % 2, roles[i]));
        if (equipped != 0)
            data.role_players[0].roles[0].skill_slot_info.Add(new() { id = 1, is_unlock = 1, skill_id = equipped, skill_level = 1, skill_uuid = "1" });
        match = TestMatch.Begin(data);
        match.m_stateMachine.SetState(MatchState.State.ePlaying);
        players = [.. data.role_players.Select(account => match.GetMainRole(account.acc_id)!)];
        for (var i = 0; i < players.Length; i++)
        {
            var player = players[i];
            player.m_defenseTarget = players[(i + 2) % players.Length];
            player.operMode = Player.OperMode.Input;
            player.m_catchHelper.enabled = true;
            player.m_StateMachine.onStateChanged += (_, state) => States.Add(state.m_eState);
            player.m_StateMachine.SetState(State.eStand);
            Place(player, i * 2 - 3, 11.5);
        }
    }

    public Player Hero => players[0];
    public Player Mate => players[1];
    public Player Rival => players[2];
    public Player RivalsMate => players[3];
    public UBasketball Ball => match.mCurScene.mBall!;

    /// <summary>What anybody has been in, carried out and played so far.</summary>
    public HashSet<State> States { get; } = [];
    public HashSet<uint> Skills { get; } = [];
    public HashSet<string> Clips { get; } = [];

    public Court Place(Player player, double right, double front)
    {
        var rim = match.mCurScene.mBasket.m_vShootTarget;
        player.position = new(rim.x + ActionStage.Metres(right), Number.zero, rim.z - ActionStage.Metres(front));
        match.playerMgr.GameLateUpdate(Number.zero);
        player.forward = player.dirToBasket;
        return this;
    }

    /// <summary>The player has just caught the ball on the middle line; his defender may stand this far ahead of him.</summary>
    public Court Attack(Player player, double front, double? gap = null)
    {
        player.m_team.m_role = GameMatch.MatchRole.eOffense;
        player.rivalTeam.m_role = GameMatch.MatchRole.eDefense;
        Place(player, 0, front);
        if (gap != null)
            Place(player.m_defenseTarget!, 0, front - gap.Value);
        player.m_defenseTarget!.FaceTo(player.position);
        player.TakeBall(Ball, caught: false);
        player.m_StateMachine.SetState(State.eHold);
        return Wait(1);
    }

    /// <summary>A miss, on its way down. Without a shooter it is one of the hero's team.</summary>
    public Court Miss(double right, double front, double height = 3.6, Player? shooter = null)
    {
        shooter ??= Mate;
        Attack(shooter, 9);
        shooter.DropBall(Vector3.zero);
        Ball.m_actor = shooter;
        Ball.SetInitPos(new(ActionStage.Metres(right), ActionStage.Metres(height), match.mCurScene.mBasket.m_vShootTarget.z - ActionStage.Metres(front)));
        Ball.Tipoff(new(0, -Number.epsilon, 0));
        return this;
    }

    /// <summary>The input stays as it is until the next one for this player.</summary>
    public Court Hold(Player player, Command command, InputDirection stick = InputDirection.None)
    {
        held[player.m_roleInfo.acc_id!] = (command, stick);
        return this;
    }

    public Court Run(Player player, InputDirection stick) => Hold(player, Command.None, stick);

    public Court Tap(Player player, Command command, InputDirection stick = InputDirection.None) =>
        Hold(player, command, stick).Wait(2).Run(player, InputDirection.None);

    public Court Wait(int steps)
    {
        for (var i = 0; i < steps; i++)
            Step();
        return this;
    }

    /// <summary>Whether it happens within four seconds.</summary>
    public bool Until(Func<bool> happened)
    {
        for (var i = 0; i < Patience && !happened(); i++)
            Step();
        return happened();
    }

    public bool Until(State state) => Until(() => States.Contains(state));

    public bool UntilGoal() => Until(() => match.m_homeScore > 0);

    public bool UntilHeldBy(Player player) => Until(() => player.m_bWithBall);

    void Step()
    {
        var turn = new TurnInfo { turnID = match.curTurnID + 1 };
        foreach (var account in match._accIDList)
        {
            var (command, stick) = held.GetValueOrDefault(account ?? "", (Command.None, InputDirection.None));
            turn.inputs.Add(new() { cmd = command, dir = stick });
        }
        match.Update(turn);
        foreach (var player in players)
        {
            Clips.Add(player.CurAction());
            if (player.ExecutedSkill() is { } skill)
                Skills.Add(skill.skill.id);
            Skills.UnionWith(player.m_StateMachine.allSkillIDs.Select(id => (uint)id));
        }
    }
}
