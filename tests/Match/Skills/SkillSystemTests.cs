namespace Courtlark.Match.Tests;

public class SkillSystemTests
{
    readonly GameMatch match = TestMatch.Create(TestMatch.Data(MatchType.MT_NORMAL, 3, 3));

    Player Player => match.playerMgr.m_Players[0];
    SkillSystem Skills => Player.m_skillSystem;

    static IEnumerable<uint> Ids(List<SkillInstance>? skills) => (skills ?? []).Select(instance => instance.skill.id);

    /// <summary>Counts the draws by what the generator has written into the trace.</summary>
    int CountDraws(Action action)
    {
        match.tracer.Assemble();
        var before = match.tracer.traceData.trace_data.Count;
        action();
        match.tracer.Assemble();
        return match.tracer.traceData.trace_data.Skip(before).Count(entry => (entry.frame_and_type & 0xFFFF) == (int)TraceType.RandomSeq);
    }

    void HoldBall(Area area = Area.eMiddle)
    {
        Player.GrabBall(match.mCurScene.mBall ?? match.mCurScene.CreateBall(false), false);
        Player.m_StateMachine.SetState(PlayerState.State.eStand, true);
        Player.area = area;
    }

    [Fact]
    public void A_special_skill_takes_the_place_of_one_basic_skill_and_brings_its_companions()
    {
        var skills = Skills.GetSkillList(SkillType.ACTIVE, null);
        SkillSystem.MergeSkillList(SkillType.ACTIVE, Player, skills, [8001], [1031]);
        var ids = Ids(skills).ToList();
        Assert.Equal([8001u, 8002u, 8003u], ids[^3..]);
        Assert.DoesNotContain(1001u, ids);
        Assert.DoesNotContain(1031u, ids);
        Assert.Contains(7003u, ids);
    }

    [Fact]
    public void Drills_can_leave_only_the_shots_to_the_buttons()
    {
        var drill = new SkillSystem(Player, onlyShoot: true);
        Assert.All(drill.m_cachedSkillList.Keys, input => Assert.Equal(Command.Shoot, input.cmd));
        Assert.Equal([1061u], Ids(drill.GetBasicSkillsByCommand(Command.Pass)));
    }

    [Fact]
    public void The_queue_remembers_two_skills()
    {
        var (first, second) = (Skills.GetSkillInstanceById(1001)!, Skills.GetSkillInstanceById(1061)!);
        Skills.AddSkillInstance(first);
        Assert.Null(Skills.GetLastSkill());
        Skills.AddSkillInstance(second);
        Assert.Equal((second, first), (Skills.GetCurSkill(), Skills.GetLastSkill()));
    }

    [Theory]
    [InlineData("a/b/a", "a,b")]
    [InlineData("L:left&R:right/c", "left,right,c")]
    [InlineData("", "")]
    public void Action_texts_name_their_clips(string text, string clips)
    {
        List<string> found = [];
        SkillSystem.ParseActionByConfig(text, found);
        Assert.Equal(clips, string.Join(',', found));
    }

    [Fact]
    public void One_fitting_skill_costs_one_draw_and_a_refused_command_none()
    {
        HoldBall();
        SkillInstance? chosen = null;
        Assert.Equal(1, CountDraws(() => chosen = Skills.GetValidSkillInMatch(Command.Shoot, EDirection.eLeft)));
        Assert.Equal((1001u, 3), (chosen?.skill.id, chosen?.matchedKeyIdx));
        Assert.Equal(0, CountDraws(() => chosen = Skills.GetValidSkillInMatch(Command.Interception, EDirection.eLeft)));
        Assert.Null(chosen);
    }

    [Fact]
    public void The_same_seed_and_inputs_choose_the_same_skills_with_the_same_draws()
    {
        Assert.Equal(Play(), Play());

        static List<(uint?, int)> Play()
        {
            var test = new SkillSystemTests();
            var skills = test.Skills;
            SkillSystem.MergeSkillList(SkillType.ACTIVE, test.Player, [], [], null);
            foreach (var id in (uint[])[8002, 8003])
                skills.AddSkill(new SkillInstance(MatchTables.Get<SkillConfig>().GetSkill(id)!), false, null);
            test.HoldBall();
            List<(uint?, int)> log = [];
            for (var step = 0; step < 60; step++)
            {
                SkillInstance? skill = null;
                var command = step % 3 == 0 ? Command.Shoot : Command.CrossOver;
                var draws = test.CountDraws(() => skill = skills.GetValidSkillInMatch(command, (EDirection)(1 + step % 4 * 2)));
                log.Add((skill?.skill.id, draws));
            }
            Assert.Equal(4, log.Select(entry => entry.Item1).Distinct().Count());
            return log;
        }
    }

    [Theory]
    [InlineData(Area.eFar, 4.0, false)]
    [InlineData(Area.eMiddle, 4.0, true)]
    [InlineData(Area.eMiddle, 4.6, false)]
    [InlineData(Area.eNear, 0.7, false)]
    public void A_layup_needs_the_right_distance(Area area, double distance, bool expected)
    {
        Player.area = area;
        Player.position = match.mCurScene.mBasket.m_vShootTarget.xz.x0z - Vector3.forward * new Number((int)(distance * 1024));
        Assert.Equal(expected, Skills._MatchArea(match, Skills.GetSkillInstanceById(1011)!));
    }

    [Fact]
    public void A_layup_under_a_defenders_nose_becomes_a_forced_shot()
    {
        HoldBall();
        var rival = match.playerMgr.m_Players[3];
        Player.m_defenseTarget = rival;
        Player.position = new Vector3(0, 0, 9);
        rival.position = new Vector3(0, 0, 10);
        match.playerMgr.GameLateUpdate(match.deltaTime);
        var layup = Skills.GetSkillInstanceById(1011)!;
        Assert.Equal(1011u, Skills.GetValidSkillInMatch(Command.Layup, EDirection.eForward)?.skill.id);
        var close = new SkillAttr { id = 1011, action_type = layup.skill.action_type, actions = layup.skill.actions, area = layup.skill.area, attrange = 2 };
        close.levels.Add(1, layup.curLevel!);
        foreach (var list in Skills.m_cachedSkillList.Values)
            for (var i = 0; i < list.Count; i++)
                if (list[i].skill.id == 1011)
                    list[i] = new SkillInstance(close);
        Assert.Equal(7003u, Skills.GetValidSkillInMatch(Command.Layup, EDirection.eForward)?.skill.id);
    }

    [Fact]
    public void Skills_without_weight_are_never_drawn()
    {
        var weightless = new SkillAttr();
        weightless.levels.Add(1, new SkillLevel());
        SkillInstance? chosen = null;
        Assert.Equal(0, CountDraws(() => chosen = Skills._MatchSkillByWeight([new(weightless), new(weightless)])));
        Assert.Null(chosen);
    }
}
