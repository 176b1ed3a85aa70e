using static Courtlark.Match.Tests.ActionStage;
using State = Courtlark.Match.PlayerState.State;

namespace Courtlark.Match.Tests;

public class BoxoutTests
{
    readonly ActionStage stage = new();
    readonly Player player;
    readonly Player rival;

    public BoxoutTests()
    {
        (player, rival) = (stage.Away(0), stage.Home(0));
        stage.Place(player, 0, 9);
        // Knocked players have to be on their feet for a moment first.
        stage.Step(10);
    }

    void Boxout(Player who, int strength = 1000)
    {
        who.m_finalAttrs!["strength"] = (uint)strength;
        var skill = Skill(Command.Boxout, ActionClips.Low);
        stage.Cast(who, skill);
        stage.Step();
        Assert.Equal(State.eBoxout, who.CurState());
    }

    /// <summary>The player faces the basket at +z and moves toward the rival.</summary>
    [Theory]
    [InlineData(0, 0.8, State.eBoxoutKnocked, State.eBoxoutCompete)]
    [InlineData(0, 0.82, State.eStand, State.eBoxout)]
    [InlineData(0, -0.8, State.eBoxoutKnocked, State.eBoxout)]
    [InlineData(0.8, 0, State.eStand, State.eBoxout)]
    public void A_rival_who_stands_in_front_or_behind_is_pushed(double x, double z, State pushed, State pusher)
    {
        Boxout(player);
        stage.Place(rival, x, 9 + z);
        player.moveDirection = (rival.position - player.position).normalized;
        player.m_StateMachine.Update(Number.zero);
        Assert.Equal((pushed, pusher), (rival.CurState(), player.CurState()));
    }

    [Theory]
    [InlineData(1000, 100, true)]
    [InlineData(100, 1000, false)]
    public void Back_to_back_the_stronger_pushes_the_other(int own, int other, bool wins)
    {
        Boxout(player, own);
        Boxout(rival, other);
        stage.Place(rival, 0, 8.3);
        player.forward = Vector3.forward;
        player.m_StateMachine.Update(Number.zero);
        var (loser, winner) = wins ? (rival, player) : (player, rival);
        Assert.Equal((State.eBoxoutKnocked, wins ? State.eBoxout : State.eBoxoutCompete), (loser.CurState(), winner.CurState()));
        Assert.Equal(wins, player.isBoxoutSccuess);
    }

    [Fact]
    public void It_ends_when_somebody_gets_the_ball()
    {
        Boxout(player);
        stage.GiveBall(stage.Home(2));
        stage.Step();
        Assert.Equal(State.eStand, player.CurState());
    }
}
