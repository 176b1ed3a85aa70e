namespace Courtlark.Client;

/// <summary>
/// In a goal show or another staged moment, somebody's hand meets another's, or his body. Players are of different sizes, so clips alone don't bring
/// them together.
/// </summary>
public sealed class HandContact : Component
{
    /// <summary>Seconds in which hands leave their clips, and return to them.</summary>
    const float WAY_TIME = 0.15f;

    [Setting] public UResultPose? who, whom;
    [Setting] public bool leftHand, otherLeftHand;

    /// <summary>The bone of the other that it touches, such as "L UpperArm"; empty for his hand.</summary>
    [Setting] public string bone = "";

    /// <summary>Metres from that joint to the palm: upwards, and to where he faces.</summary>
    [Setting] public float above, before;

    /// <summary>Seconds after the start.</summary>
    [Setting] public float from, until;

    float time;

    protected override void OnLateFrame()
    {
        time += Clock.Delta;
        var share = Move.Smooth(Math.Clamp(1 + Math.Min(time - from, until - time) / WAY_TIME, 0, 1));
        if (share == 0 || PalmOf(who, leftHand) is not { } palm || whom?.player?.model is not { } other)
            return;
        if (bone != "")
        {
            if (other.GetBone(bone) is { } joint)
                Bring(palm, joint.Position + above * Vector3.UnitY + before * whom.Object.Forward, share);
        }
        else if (PalmOf(whom, otherLeftHand) is { } second)
        {
            // The shorter one's arm may not get there: the other's hand comes to his.
            var (low, high) = palm.Position.Y < second.Position.Y ? (palm, second) : (second, palm);
            Bring(low, ((low.Position + high.Position) / 2) with { Y = low.Position.Y }, share);
            Bring(high, low.Position, share);
        }
    }

    static SceneObject? PalmOf(UResultPose? pose, bool left) => pose?.player?.model?.palms[left ? 1 : 0];

    static void Bring(SceneObject palm, Vector3 goal, float share)
    {
        goal = Vector3.Lerp(palm.Position, goal, share);
        // The hand turns with the arm, and so the palm is a little off after the first time.
        for (var i = 0; i < 2; i++)
            Limb.Reach(palm.Parent!, palm.Parent!.Position + goal - palm.Position);
    }
}
