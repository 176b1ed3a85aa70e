using System.Runtime.CompilerServices;
using Courtlark.Game;
using Courtlark.Services;
using Courtlark.Services.Tests;

namespace Courtlark.Client.Tests;

/// <summary>The real client in the hall, and scripted people on the same services.</summary>
public abstract class CompanyTest : PlayTest
{
    protected const float TURN = 0.05f;

    protected CompanyTest()
    {
        EnterHall();
        Others = new(Services, () => Step(seconds: 0.0005f));
    }

    protected Stand Others { get; }

    static TurnManager? Turns => TurnController.Instance.turnManager;

    /// <summary>TCP needs no clock, so a test may run faster than the real one. Scripted people send no heartbeats, so silence is not timed.</summary>
    protected override ServiceOptions Configure(ServiceOptions options) =>
        options with { GameProtocol = EndpointProtocol.ENDPOINT_PROTOCOL_TCP, LinkTime = new HandClock() };

    protected static void Click(string path)
    {
        AutoSignIn.Press(Scenes.Find(path)!);
        Step(2);
    }

    protected static bool IsWritten(string text) => UIManager.Instance!.m_uiRootBasePanel!.AllBelow<Label>().Exists(label => label.Text.Contains(text));

    /// <summary>Plays as fast as the machine can while turns are in hand; otherwise it gives the links time.</summary>
    protected void PlayUntil(Func<bool> done, [CallerArgumentExpression(nameof(done))] string what = "")
    {
        for (var frame = 0; frame < 30_000 && !done(); frame++)
        {
            if (Turns == null || Turns.curExecTurnID >= Turns.curServerTurnID)
                Thread.Sleep(1);
            Step(seconds: TURN);
            foreach (var link in Others.Links)
            {
                link.Pump();
                link.Inbox.RemoveAll(packet => packet.Id == MsgID.PlayFrameID);
            }
        }
        if (!done())
            throw WaitedInVain(what);
    }

    protected void PlayUntilBallIsLive() => PlayUntil(() => Client.mCurMatch?.IsInState(MatchState.State.ePlaying) == true);

    public override void Dispose()
    {
        Others.Dispose();
        base.Dispose();
    }
}
