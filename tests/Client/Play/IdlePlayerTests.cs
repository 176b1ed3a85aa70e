namespace Courtlark.Client.Tests;

public sealed class IdlePlayerTests : PlayTest
{
    /// <summary>Takes what is sent to the platform. Only real platform links encipher.</summary>
    sealed class Platform() : NetworkConn(new MsgHandler(), "Plat", NetworkConnType.eVirtualServer, false, null, new NetHost())
    {
        public readonly List<string> Reports = [];

        public override bool SendPack(Pack pack)
        {
            if (pack.MessageID != (uint)MsgID.TriggerCreditEventID)
                return false;
            var report = Codec.Decode<TriggerCreditEvent>(pack.BodyBuffer!.Filled);
            Reports.Add($"{report.@event}: {string.Join(",", report.time)}");
            return true;
        }
    }

    [Fact]
    public void Long_and_repeated_spells_without_input_are_reported()
    {
        BeginGame();
        var rules = GameSystem.Instance.CreditConfig.creditAddDatas;
        rules[4].Duration = 0;
        rules[5].Duration = 0;
        rules[5].Times = 2;
        var platform = new Platform();
        GameSystem.Instance.mNetworkManager!.m_platConn = platform;
        while (!Match.IsInState(MatchState.State.ePlaying))
            Turn();
        Step(3);
        Assert.Equal(["1: 0,0"], platform.Reports);

        Input.Send(Key.S, true);
        Step();
        Input.Send(Key.S, false);
        Step(3);
        Assert.Equal(["1: 0,0", "2: 0", "1: 0"], platform.Reports);
    }
}
