namespace Courtlark.Client;

/// <summary>
/// The clips of dunks are made for a body of scale 1 in front of the ring. Here players of any height reach the ring with the ball, grab
/// it as it bends, and hang from it.
/// </summary>
public sealed partial class PlayerView
{
    /// <summary>Metres from the floor to the hips at take-off and while hanging, for a body of scale 1.</summary>
    const float LEAVING_HEIGHT = 1.1f, HANGING_HEIGHT = 1.9f;

    /// <summary>Metres from the centre of the ring to a hanging player.</summary>
    const float HANGING_DISTANCE = 0.5f;

    /// <summary>Seconds in which the hands move from the ball to the ring.</summary>
    const float GRASP_TIME = 0.07f;

    /// <summary>Metres from the ring within which a hand fully holds it, and beyond which it doesn't.</summary>
    const float HOLDING = 0.25f, LETTING_GO = 0.4f;

    /// <summary>Degrees by which he turns at most until he lands. The camera stands on the court and sees his face.</summary>
    const float OPENING = 130;

    /// <summary>Metres from the floor to the hips at touch-down, for a body of scale 1.</summary>
    const float LANDING_HEIGHT = 1.03f;

    /// <summary>Degrees to the right by which he has turned away from the ring.</summary>
    float opened;

    /// <summary>Null except on the last frames of the way up, on the ring, and on the way down.</summary>
    IStateDunk? Dunk => !_player.m_bOnGround && _player.m_StateMachine?.m_curState is IStateDunk { m_readyDownTime: true } dunk ? dunk : null;

    BasketView? Basket => _matchView.sceneView?.basketView;

    void RiseToRing(float deltaTime)
    {
        if (_player.m_bOnGround || _player.m_StateMachine?.m_curState is not PlayerState_DunkAction state || !WillDunk(state)
            || model is not { root: { } root, pelvis: { } pelvis })
            return;
        var scale = (float)_player.scale.y;
        var ring = IM.Utils.Convert(_player.match.mCurScene.mBasket.m_rim.center);
        var place = root.Position;
        var risen = Math.Clamp(((pelvis.Position.Y - place.Y) / scale - LEAVING_HEIGHT) / (HANGING_HEIGHT - LEAVING_HEIGHT), 0, 1);
        place.Y += ring.Y * (1 - scale) * risen;
        if (Dunk is { } dunk)
        {
            dunk.m_costEasingTime += deltaTime;
            var eased = Math.Min(dunk.m_costEasingTime / (float)dunk.m_easingTime, 1);
            // Never under the board.
            var away = new Vector3(place.X - ring.X, 0, Math.Min(place.Z - ring.Z, 0));
            var wanted = ring + away * (HANGING_DISTANCE / Math.Max(away.Length(), 0.01f));
            place += ((wanted - place) with { Y = 0 }) * eased * eased * risen;
        }
        root.Position = place;
    }

    /// <summary>After a basket he turns to the court as he drops from the ring, and stays turned until he does something else.</summary>
    void TurnFromRing()
    {
        if (!FollowsMatch || _player.m_StateMachine?.m_curState is not IStateDunk || model is not { root: { } root, pelvis: { } pelvis })
        {
            opened = 0;
            return;
        }
        if (Dunk != null && _player.match.IsInState(MatchState.State.eGoal))
        {
            var fallen = (HANGING_HEIGHT - (pelvis.Position.Y - root.Position.Y) / (float)_player.scale.y) / (HANGING_HEIGHT - LANDING_HEIGHT);
            var court = Gaze.Aim(IM.Utils.Convert(_player.forward), -Vector3.UnitZ).Right;
            // He falls faster and faster, but turns evenly.
            opened = Math.Clamp(court, -OPENING, OPENING) * MathF.Sqrt(Math.Clamp(fallen, 0, 1));
        }
        root.Rotation = Turn.About(Vector3.UnitY, opened) * root.Rotation;
    }

    bool WillDunk(PlayerState_DunkAction state) =>
        _player.m_animAttributes.GetAnimAttrById(state.m_eState, state.curAction)?.GetKeyFrame("OnDunk") != null;

    void HoldRing()
    {
        if (Dunk is not { } dunk || Basket is not { } basket || model == null)
            return;
        var grasp = Math.Clamp((dunk.m_costEasingTime - (float)dunk.m_easingTime) / GRASP_TIME, 0, 1);
        if (grasp == 0)
            return;
        foreach (var palm in model.palms)
            if (palm is { Parent: { Parent.Parent: { } arm } hand } && basket.EdgeTowards(arm.Position) is { } edge)
            {
                var way = edge - palm.Position;
                Limb.Reach(hand, hand.Position + way * grasp * Math.Clamp((LETTING_GO - way.Length()) / (LETTING_GO - HOLDING), 0, 1));
            }
    }
}
