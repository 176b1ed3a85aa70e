using System.Numerics;
using Courtlark.Content.Motion;
using Courtlark.Content.Portable;

namespace Courtlark.Content.Tests;

public class HandTests
{
    static readonly ClipSet clips = ClipSet.Read(Path.Combine(AppContext.BaseDirectory, "content", "Motion"));

    [Theory]
    [InlineData("Winpos1", 0f, true, true)]
    [InlineData("posG1", .9f, false, true)]
    [InlineData("standFolded", .5f, false, false)]
    public void A_hand_makes_a_fist_points_or_lies_open(string clip, float time, bool bendsIndex, bool bendsOthers)
    {
        var pose = clips.Lean.Single(other => other.Name == clip).At(time).Pose;
        Assert.Equal((bendsIndex, bendsOthers), (IsOnPalm(Skeleton.IndexTip), IsOnPalm(Skeleton.Fingertips)));

        bool IsOnPalm(int tip) => Vector3.Dot(Along(tip), Along(Skeleton.Hand)) < -.5f;
        Vector3 Along(int bone) => Vectors.Transform(Skeleton.Mirror(Skeleton.AlongArm), pose.Turns[bone + Skeleton.ArmStep]);
    }
}
