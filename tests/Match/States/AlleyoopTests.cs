using static Courtlark.Match.Tests.ActionStage;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class AlleyoopTests
{
    readonly ActionStage stage = new();
    readonly Player passer;
    readonly Player receiver;

    public AlleyoopTests()
    {
        (passer, receiver) = (stage.Home(0), stage.Home(1));
        stage.Place(passer, 0, 5);
        stage.Place(receiver, 0, 10.5);
        stage.GiveBall(passer);
        passer.m_alleyTarget = receiver;
        Mark(passer.m_animAttributes.m_AlleyoopPass, ActionClips.Low, ("OnPassBall", 3));
        Mark(receiver.m_animAttributes.m_AlleyoopDunk, "dunkAlleyOopB", ("OnCatchBall", 9), ("OnDunk", 18), ("blockable", 3));
    }

    void Lob()
    {
        stage.Cast(passer, Skill(Command.Alleyoop, ActionClips.Low));
        stage.Step(4);
    }

    void TeachDunk() => receiver.m_skillSystem.AddSkill(Skill(Command.AlleyoopDunk, ActionClips.High, 900002), false, null);

    [Fact]
    public void The_receiver_takes_the_lob_out_of_the_air_and_dunks_it()
    {
        TeachDunk();
        Lob();
        Assert.Equal((State.aAlleyoopDunk, BallState.eUseBall_Alleyoop), (receiver.CurState(), stage.Ball.m_ballState));
        var caught = false;
        for (var i = 0; i < 60 && !stage.Events.Any(name => name.StartsWith("eDunk")); i++)
        {
            stage.Step();
            caught |= stage.Ball.m_owner == receiver;
        }
        Assert.True(caught);
        Assert.Contains(stage.Events, name => name.StartsWith("eDunk"));
        Assert.Null(stage.Ball.m_owner);
    }

    [Theory]
    [InlineData(10, 3)]
    [InlineData(5, 2)]
    public void A_dunked_lob_counts_one_more_only_if_the_receiver_waits_on_a_spot(int spot, int points)
    {
        TeachDunk();
        stage.Match._point4Pos.Add(new(0, 0, spot));
        // From here he took his last shot.
        stage.Place(receiver, 0, 5);
        receiver.CheckOn4PointPos();
        stage.Place(receiver, 0, 10.5);
        Lob();
        for (var i = 0; i < 60 && !stage.Events.Any(name => name.StartsWith("eDunk")); i++)
            stage.Step();
        Assert.Equal(points, stage.Ball.m_pt);
    }

    [Fact]
    public void A_dunked_lob_is_celebrated()
    {
        TeachDunk();
        receiver.m_skillSystem.GetSkillList(Command.AlleyoopDunk)[0].skill.side_effects[1] = new() { type = 1, value = 1 };
        receiver.gShowList.Add(1);
        stage.Match.m_stateMachine.SetState(MatchState.State.ePlaying);
        Lob();
        for (var i = 0; i < 90 && stage.Match.IsInState(MatchState.State.ePlaying); i++)
            stage.Step();
        Assert.True(stage.Match.IsInState(MatchState.State.eGoalSpecial));
    }

    [Fact]
    public void Nobody_lobs_to_a_player_who_cannot_dunk_it()
    {
        Lob();
        Assert.Equal((State.eStand, passer), (receiver.CurState(), stage.Ball.m_owner));
    }

    [Fact]
    public void A_receiver_who_is_hit_leaves_the_ball_loose()
    {
        TeachDunk();
        Lob();
        receiver.m_StateMachine.SetState(State.eFallGround);
        Assert.Equal(BallState.eLoseBall, stage.Ball.m_ballState);
    }
}
