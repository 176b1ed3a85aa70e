namespace Courtlark.Client.Tests;

public sealed class IdlePlayerTests : PlayTest
{
    [Fact]
    public void Long_and_repeated_spells_without_input_are_reported()
    {
        BeginGame();
        var rules = GameSystem.Instance.CreditConfig.creditAddDatas;
        rules[4].Duration = 0;
        rules[5].Duration = 0;
        rules[5].Times = 2;
        var platform = PlatformEar.Open();
        string[] Reports() => [.. platform.Heard<TriggerCreditEvent>(MsgID.TriggerCreditEventID).Select(report => $"{report.@event}: {string.Join(",", report.time)}")];
        TurnUntil(() => Match.IsInState(MatchState.State.ePlaying));
        Step(3);
        Assert.Equal(["1: 0,0"], Reports());

        Input.Send(Key.S, true);
        Step();
        Input.Send(Key.S, false);
        Step(3);
        Assert.Equal(["1: 0,0", "2: 0", "1: 0"], Reports());
    }
}
