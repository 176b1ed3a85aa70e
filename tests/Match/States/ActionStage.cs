using KeyFrame = Courtlark.Match.PlayerAnimAttribute.KeyFrame;

namespace Courtlark.Match.Tests;

/// <summary>
/// Three against three in a running match with nobody at the controls. Tests place the players, give them skills and step.
/// Home attacks; every player guards the one with his own number.
/// </summary>
sealed class ActionStage : PlayerActionEventHandler.IListener
{
    readonly List<(string Event, Player Sender)> events = [];

    public ActionStage(int seed = 4711)
    {
        var data = TestMatch.Data(MatchType.MT_NORMAL, 3, 3);
        data.random_seed = (uint)seed;
        Match = TestMatch.Create(data);
        Match.running = true;
        Match.m_gameTime.m_count24TimeStop = true;
        Match.m_homeTeam.m_role = GameMatch.MatchRole.eOffense;
        Match.m_awayTeam.m_role = GameMatch.MatchRole.eDefense;
        Ball = Match.mCurScene.mBall ?? Match.mCurScene.CreateBall(false)!;
        for (var i = 0; i < 6; i++)
        {
            var player = Match.playerMgr.m_Players[i];
            player.operMode = Player.OperMode.None;
            player.m_defenseTarget = Match.playerMgr.m_Players[(i + 3) % 6];
            player.eventHandler.AddListener(this, 10);
            player.m_enablePickupDetector = false;
            player.m_StateMachine.SetState(PlayerState.State.eStand);
            Place(player, i % 3 * 4 - 4, i < 3 ? 4 : -4);
        }
    }

    public GameMatch Match { get; }
    public UBasketball Ball { get; }
    public IEnumerable<string> Events => events.Select(entry => entry.Event);

    public Player Home(int index) => Match.m_homeTeam.m_members[index];
    public Player Away(int index) => Match.m_awayTeam.m_members[index];

    public void Place(Player player, double x, double z, Player? facing = null)
    {
        player.position = new Vector3(Metres(x), 0, Metres(z));
        Match.playerMgr.GameLateUpdate(Number.zero);
        if (facing != null)
            player.FaceTo(facing.position);
    }

    public void GiveBall(Player player)
    {
        player.GrabBall(Ball, false);
        events.Clear();
    }

    /// <summary>A missed shot on its way down: it passes the height after a fifth of a second.</summary>
    public void DropRebound(double x, double z, double height = 2.5)
    {
        Ball.SetInitPos(new(Metres(x), Metres(height + 0.2), Metres(z)));
        Ball.Tipoff(new(0, -Number.epsilon, 0));
    }

    /// <summary>A skill with a clip of one second.</summary>
    public static SkillInstance Skill(Command command, string clip, uint id = 900000, params (SkillSpecParam Param, double Value)[] parameters)
    {
        var level = new SkillLevel { level = 1, weight = 10 };
        foreach (var (param, value) in parameters)
            level.parameters.Add((uint)param, new() { paramId = (uint)param, value = Metres(value) });
        var skill = new SkillAttr { id = id, name = clip, action_type = (uint)command, subtype = SkillSubType.BASIC, area = [1, 2, 3, 4] };
        skill.levels.Add(1, level);
        skill.actions.Add(new() { id = id, action_id = clip, inputs = [new() { moveDir = EDirection.eNone, cmd = command }] });
        return new(skill);
    }

    /// <summary>The clip's key frames, by frame of thirty in its second.</summary>
    public static void Mark(OrderedDictionary<string, PlayerAnimAttribute.AnimAttr> category, string clip, params (string Key, int Frame)[] keys)
    {
        var attributes = new PlayerAnimAttribute.AnimAttr(clip);
        foreach (var (key, frame) in keys)
            attributes.keyFrame.Add(key == "blockable" ? new PlayerAnimAttribute.KeyFrame_Blockable(key, frame, 12) : new KeyFrame(key, frame));
        attributes.keyFrame.Add(new PlayerAnimAttribute.KeyFrame_Root2BallOffSet("Root2BallOffSet", 0, new(-ActionClips.BallAhead, 0, 0)));
        category[clip] = attributes;
    }

    /// <summary>The player takes the skill up in the next step.</summary>
    public void Cast(Player player, SkillInstance skill) => player.m_toSkillInstance = skill;

    public void Step(int steps = 1)
    {
        for (var i = 0; i < steps; i++)
        {
            Match.Update(null);
            // A player without input for long is handed to the computer.
            foreach (var player in Match.playerMgr)
                if (player.operMode == Player.OperMode.AI)
                    player.operMode = Player.OperMode.None;
        }
    }

    public static Number Metres(double value) => new((int)System.Math.Round(value * 1024));

    void PlayerActionEventHandler.IListener.OnEvent(PlayerActionEventHandler.AnimEvent animEvent, Player sender, object? context) =>
        events.Add((context is bool done ? $"{animEvent}:{done}" : animEvent.ToString(), sender));
}
