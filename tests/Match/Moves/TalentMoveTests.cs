namespace Courtlark.Match.Tests;

[Collection(OwnTables.Alone)]
public class TalentMoveTests : IClassFixture<PlayTables>
{
    const uint Mia = 1001, Dex = 1002, Lea = 1007;

    [Theory]
    [InlineData(3, 2)]
    [InlineData(-1.3, 0.4)]
    [InlineData(0, -2.7)]
    public void A_player_with_a_speed_talent_arrives_at_his_move_target(double right, double ahead)
    {
        var court = new Court(1, Mia, Lea, Dex);
        var runner = court.Attack(court.Hero, 6).Hero;
        Assert.True(runner.HasBuff(SkillBuff.BName.AddBallOwnerSpeed));
        runner.operMode = Player.OperMode.None;
        runner.m_moveHelper.onMoveToTarget = () => { };
        runner.m_moveHelper.MoveTo(runner.position + new Vector3(ActionStage.Metres(right), Number.zero, ActionStage.Metres(ahead)));
        Assert.True(court.Until(() => runner.m_moveHelper.arriveAtTarget), $"{runner.position} {runner.m_moveHelper.targetPosition} {runner.CurState()}");
    }
}
