using Area = vesk.proto.msg.core.Area;

namespace Courtlark.Client.Tests;

public sealed class LayupTests : PlayTest
{
    /// <summary>Metres of the upper edge of the board's small square.</summary>
    const float SQUARE_TOP = 3.65f;

    [Fact]
    public void A_layup_stays_in_the_hand_then_drops_in_from_low_above_the_ring()
    {
        var (flight, view) = LayUp(isBelowRing: false);
        Step();
        var hand = view.Position;
        Step(5, 0.03f);
        Assert.True(Vector3.Distance(hand, view.Position) < 0.3f, $"{hand} {view.Position}");

        var highest = Fly(view, (float)flight.m_fTime).Max(place => place.Y);
        Assert.True((float)flight.m_fMaxHeight > SQUARE_TOP, "The match throws it higher.");
        Assert.InRange(highest, 3.1f, SQUARE_TOP);
        Assert.True(Vector3.Distance(IM.Utils.Convert(flight.m_vFinPos), view.Position) < 0.4f, $"{view.Position}");
    }

    [Fact]
    public void Laid_up_from_below_the_ring_it_touches_the_board_and_rolls_on_the_ring()
    {
        var (flight, view) = LayUp(isBelowRing: true);
        var ring = IM.Utils.Convert(Match.mCurScene.mBasket.m_rim.center);
        var places = Fly(view, (float)flight.m_ShootCurveList[0].GetfTime()).ConvertAll(place => place - ring);
        Assert.Contains(places, place => place is { Z: > 0.15f, Y: > 0.2f });
        Assert.Contains(places, place => place.Y < 0.2f && new Vector2(place.X, place.Z).Length() is > 0.15f and < 0.25f);
        // From hands that hang down it goes a little higher than from a layup's.
        Assert.InRange(places.Max(place => place.Y), 0, SQUARE_TOP - ring.Y + 0.1f);
    }

    (ShootSolution Flight, SceneObject Ball) LayUp(bool isBelowRing)
    {
        EnterCourt();
        PlayOn();
        var ball = Match.mCurScene.mBall!;
        var flight = GameSystem.Instance.shootSolutionManager.m_ShootSolutionSectors[2].success
            .First(flight => flight is { m_type: ShootSolution.Type.Layup, m_bCleanShot: true });
        ball.m_owner?.DropBall(ball.position);
        if (isBelowRing)
        {
            var ring = Match.mCurScene.mBasket.m_rim.center;
            Own.position = new(ring.x, 0, ring.z);
            Step(10);
        }
        ball.OnShoot(Own, Area.eNear, true, flight, null);
        return (flight, Client.mCurMatchView!.sceneView!.GetBallView(ball.m_id)!.gameObject!);
    }

    static List<Vector3> Fly(SceneObject ball, float seconds)
    {
        List<Vector3> places = [];
        for (var time = 0f; time < seconds; time += 0.01f)
        {
            Step(1, 0.01f);
            places.Add(ball.Position);
        }
        return places;
    }
}
