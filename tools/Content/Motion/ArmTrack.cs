using System.Numerics;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Motion;

/// <summary>A free arm over time. The hand moves on arcs around the shoulder.</summary>
sealed class ArmTrack
{
    readonly Arc hand = new();
    readonly Curve elbow = new(), roll = new(), wrist = new(), fist = new(), point = new();
    (float Time, ArmSpot Spot)? last;

    public float Loop
    {
        set => hand.Loop = elbow.Loop = roll.Loop = wrist.Loop = fist.Loop = point.Loop = value;
    }

    public bool IsEmpty => hand.IsEmpty;

    public void Set(float time, ArmSpot spot)
    {
        if (last is var (before, from) && time > before)
            LeadAround(before, from, time, spot);
        hand.Set(time, spot.Hand);
        elbow.Set(time, spot.Elbow);
        roll.Set(time, spot.Roll);
        wrist.Set(time, spot.Wrist);
        fist.Set(time, spot.Fist);
        point.Set(time, spot.Point);
        last = (time, spot);
    }

    /// <summary>Leads the hand outwards and around when it goes from behind the body to above it.</summary>
    void LeadAround(float before, ArmSpot from, float time, ArmSpot to)
    {
        Vector3 a = Vectors.Normalize(from.Hand), b = Vectors.Normalize(to.Hand);
        if (Vectors.Dot(a, b) < -.1f)
            hand.Set((before + time) / 2, Vectors.Normalize(a + b + new Vector3(.8f, 0, .45f)) * (from.Hand.Magnitude() + to.Hand.Magnitude()) / 2);
    }

    public ArmSpot At(float time) => new(hand.At(time), elbow.At(time), roll.At(time), wrist.At(time), fist.At(time), point.At(time));

    public static ArmSpot Between(ArmSpot a, ArmSpot b, float share)
    {
        var distance = Scalar.Lerp(a.Hand.Magnitude(), b.Hand.Magnitude(), share);
        return new(Vectors.Normalize(Vectors.Lerp(a.Hand, b.Hand, share)) * distance, Scalar.Lerp(a.Elbow, b.Elbow, share),
            Scalar.Lerp(a.Roll, b.Roll, share), Scalar.Lerp(a.Wrist, b.Wrist, share), Scalar.Lerp(a.Fist, b.Fist, share), Scalar.Lerp(a.Point, b.Point, share));
    }
}
