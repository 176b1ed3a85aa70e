using System.Numerics;

namespace Courtlark.Content.Motion;

/// <summary>Where a recipe lets the ball be held, and how it flies in between; becomes its tracks when the path of the body is known.</summary>
sealed class BallPlan(Clip clip)
{
    /// <summary>Without a spot the hands let go.</summary>
    readonly record struct Key(float Time, BallSpot? Spot);

    /// <summary>A flight still without its ends. It leaves the hand for Aim, or comes from there, or goes from hand to hand.</summary>
    readonly record struct Throw(float From, float To, BallFlight.Way Way, Vector3? Aim, bool Comes);

    readonly List<Key> keys = [];
    readonly List<Throw> throws = [];
    (BallSpot Spot, int Beats)? dribble;

    public void Hold(float time, BallSpot spot)
    {
        keys.RemoveAll(key => key.Time == time && key.Spot != null);
        keys.Add(new(time, spot));
    }

    /// <param name="beats">How often the ball touches the floor in a loop.</param>
    public void DribbleAt(BallSpot spot, int beats) => dribble = (spot, beats);

    /// <summary>Up and back into a hand, or to the floor and back.</summary>
    public void Bounce(float from, float seconds, BallFlight.Way way)
    {
        throws.Add(new(from, from + seconds, way, null, false));
        keys.Add(new(from + .04f, null));
    }

    public void ThrowAt(float from, float seconds, Vector3 aim, BallFlight.Way way)
    {
        throws.Add(new(from, from + seconds, way, aim, false));
        clip.BallUntil = from;
        keys.Add(new(from + .03f, null));
    }

    public void Receive(float at, float seconds, Vector3 comesFrom, BallFlight.Way way) =>
        throws.Add(new(at - seconds, at, way, comesFrom, true));

    public void Draw()
    {
        if (dribble is var (dribbled, beats))
            Dribble(dribbled, beats);
        if (keys.Count == 0)
            return;
        clip.BallFrom = clip.IsLoop ? 0 : keys.Min(key => key.Time);
        foreach (var (time, spot) in keys.OrderBy(key => key.Time))
        {
            if (spot == null)
                clip.Grip.LetGo(time);
            else
                HoldInHand(time, spot);
        }
        foreach (var flying in throws)
            Fly(flying);
    }

    /// <summary>For a part of each beat the ball is in the hand, then it goes to the floor and back.</summary>
    void Dribble(BallSpot spot, int beats)
    {
        var beat = clip.Length / beats;
        for (var start = 0f; start < clip.Length - beat / 2; start += beat)
        {
            var letGo = start + .40f * beat;
            keys.Add(new(start, spot));
            keys.Add(new(letGo, spot));
            throws.Add(new(letGo, start + beat, BallFlight.Way.OffTheFloor, null, false));
        }
    }

    void HoldInHand(float time, BallSpot spot)
    {
        if (!spot.OverFloor)
        {
            clip.Grip.Set(time, spot.Place, spot.Left, spot.Right);
            return;
        }
        var torso = clip.Torso(time);
        var place = new Vector3(spot.Place.X * clip.Build.Width, spot.Place.Y, spot.Place.Z) - torso.At(Skeleton.Chest, Grip.Origin);
        clip.Grip.Set(time, torso.ToChest(place), Turned(spot.Left), Turned(spot.Right));

        Hold? Turned(Hold? hold) =>
            hold is { } h ? h with { Side = torso.ToChest(h.Side), Fingers = torso.ToChest(h.Fingers) } : null;
    }

    void Fly(Throw flying)
    {
        Vector3 start = flying.Comes ? Aim() : Held(flying.From), end = flying.Aim != null && !flying.Comes ? Aim() : Held(flying.To);
        var flight = new BallFlight(flying.From, flying.To, start, end, flying.Way);
        clip.Flights.Add(flight);
        if (flight.FloorTime is { } floor)
            clip.Events.Add(new(clip.IsLoop ? Curve.Wrap(floor, clip.Length) : floor, "OnBallGrounded", []));
        if (flying.Comes)
            clip.BallFrom = Math.Min(clip.BallFrom, flying.From);
        if (flying.Aim == null)
        {
            GoWith(flying.From, flight.StartSpeed);
            GoWith(flying.To, flight.EndSpeed);
        }

        Vector3 Aim() => clip.ToWorld(flying.Aim!.Value, flying.From);

        Vector3 Held(float time)
        {
            var place = clip.GripAt(time, clip.Torso(time));
            return clip.IsLoop ? place : clip.ToWorld(place, time);
        }

        void GoWith(float time, float speed) => clip.Grip.SetSpeed(time, clip.Torso(time).ToChest(new(0, speed, 0)));
    }
}
