using Area = vesk.proto.msg.core.Area;

namespace Courtlark.Client.Tests;

public sealed class LayupTests : PlayTest
{
    /// <summary>Metres of the upper edge of the board's small square.</summary>
    const float SQUARE_TOP = 3.65f;

    [Fact]
    public void A_layup_stays_in_the_hand_then_drops_in_from_low_above_the_ring()
    {
        EnterCourt();
        PlayOn();
        var ball = Match.mCurScene.mBall!;
        var view = Client.mCurMatchView!.sceneView!.GetBallView(ball.m_id)!.gameObject!;
        var flight = GameSystem.Instance.shootSolutionManager.m_ShootSolutionSectors[2].success
            .First(flight => flight is { m_type: ShootSolution.Type.Layup, m_bCleanShot: true });
        ball.m_owner?.DropBall(ball.position);
        ball.OnShoot(Own, Area.eNear, true, flight, null);
        Step();
        var hand = view.Position;
        Step(5, 0.03f);
        Assert.True(Vector3.Distance(hand, view.Position) < 0.3f, $"{hand} {view.Position}");

        var highest = 0f;
        for (var time = 0f; time < (float)flight.m_fTime; time += 0.01f)
        {
            Step(1, 0.01f);
            highest = Math.Max(highest, view.Position.Y);
        }
        Assert.True((float)flight.m_fMaxHeight > SQUARE_TOP, "The match throws it higher.");
        Assert.InRange(highest, 3.1f, SQUARE_TOP);
        Assert.True(Vector3.Distance(IM.Utils.Convert(flight.m_vFinPos), view.Position) < 0.4f, $"{view.Position}");
    }
}
