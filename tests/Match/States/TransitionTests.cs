using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class TransitionTests
{
    readonly GameMatch match = TestMatch.Create(TestMatch.Data(MatchType.MT_NORMAL, 3, 3));
    readonly Player player;
    readonly Player rival;

    public TransitionTests()
    {
        player = match.playerMgr.m_Players[0];
        rival = match.playerMgr.m_Players[3];
        player.area = Area.eMiddle;
        player.m_StateMachine.SetState(State.eStand);
    }

    State? Cast(uint skill)
    {
        player.m_toSkillInstance = player.m_skillSystem.GetSkillInstanceById(skill)
            ?? new SkillInstance(MatchTables.Get<SkillConfig>().GetSkill(skill)!);
        player.m_StateMachine.m_curState!._UpdatePassiveStateTransaction(player.m_toSkillInstance);
        return player.m_StateMachine.m_curState?.m_eState;
    }

    [Theory]
    [InlineData(1001, State.ePrepareToShoot)]
    [InlineData(1071, State.eSteal)]
    [InlineData(1081, State.eDefense)]
    [InlineData(1101, State.eRequireBall)]
    [InlineData(8002, State.eCrossOver)]
    public void A_skill_leads_to_its_state(uint skill, State state)
    {
        Assert.Equal(state, Cast(skill));
        Assert.Equal(skill, player.m_skillSystem.GetCurSkill()?.skill.id);
    }

    [Fact]
    public void A_skill_for_another_area_is_dropped()
    {
        player.area = Area.eFar;
        Assert.Equal(State.eStand, Cast(1011));
        Assert.Null(player.m_skillSystem.GetCurSkill());
    }

    /// <summary>No areas means everywhere, here as in the selection.</summary>
    [Fact]
    public void A_skill_without_areas_works_anywhere()
    {
        player.area = Area.eFar;
        player.m_toSkillInstance = ActionStage.Skill(Command.Defense, "");
        player.m_toSkillInstance.skill.area.Clear();
        player.m_StateMachine.m_curState!._UpdatePassiveStateTransaction(player.m_toSkillInstance);
        Assert.Equal(State.eDefense, player.m_StateMachine.m_curState?.m_eState);
    }

    [Fact]
    public void A_pass_to_nobody_is_cast_but_changes_nothing()
    {
        player.m_team.m_members.RemoveAll(member => member != player);
        Assert.Equal(State.eStand, Cast(1061));
        Assert.Equal(1061u, player.m_skillSystem.GetCurSkill()?.skill.id);
    }

    /// <summary>The rival stands at this distance, and at this angle to the player's way to the basket.</summary>
    void Place(double distance, int angle)
    {
        player.position = new Vector3(0, 0, 5);
        foreach (var other in match.playerMgr.m_Players)
            if (other != player)
                other.position = new Vector3(5, 0, -5);
        var direction = Quaternion.AngleAxis(angle, Vector3.up) * Vector3.forward;
        rival.position = player.position + direction * new Number((int)(distance * 1024));
        player.m_defenseTarget = rival;
        match.playerMgr.GameLateUpdate(match.deltaTime);
    }

    [Theory]
    [InlineData(2.9, 78, false)]
    [InlineData(2.9, 82, true)]
    [InlineData(3.1, 0, true)]
    [InlineData(0.9, 180, false)]
    [InlineData(1.1, 180, true)]
    public void Open_for_a_shot(double distance, int angle, bool open)
    {
        Place(distance, angle);
        Assert.Equal(open, player.m_StateMachine.m_curState!._CheckOpenShoot());
    }

    [Theory]
    [InlineData(1.45, 0, false)]
    [InlineData(2.0, 29, true)]
    [InlineData(2.0, 31, false)]
    [InlineData(3.05, 0, false)]
    public void Face_to_face(double distance, int angle, bool faces)
    {
        Place(distance, angle);
        Assert.Equal(faces, PlayerState.CalcIsFace(player, rival));
    }
}
