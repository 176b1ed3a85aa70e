using Courtlark.Play;

namespace Courtlark.Engine.Tests;

/// <summary>Everything that a window shows, at once. The picture stays beside the tests as Showcase.png.</summary>
public sealed class ShowcaseTests() : EngineTest("content", window: true)
{
    static readonly string picture = Path.Combine(AppContext.BaseDirectory, "Showcase.png");

    [Fact]
    public void All_parts_of_a_window_work_together()
    {
        var scene = Assets.Load<SceneObject>("Gallery/Showcase")!.Copy();
        var panel = scene.Need("UIRoot/Panel");
        var passer = Figure.Place("Manbody1", "Asians", "head_rio", new(0.1f, 0, 6.2f), 145, "head_hair_rio", "lean_upper_tank", "lean_lower_shorts", "feet_shoes_high");
        var other = Figure.Place("Girlbody1", "American", "head_lea", new(1.15f, 0, 7.4f), 200, "head_hair_lea", "girl_upper_jersey", "girl_lower_shorts", "feet_shoes_high");
        Assets.Load<SceneObject>("Model/Ball")!.Copy(passer.Need("root/ball"));
        SceneObject[] players = [passer, other];
        foreach (var player in players)
        {
            Figure.Play(player, "defense");
            Figure.Play(player, "run");
        }
        var button = panel.Need<Button>("Pass");
        var tween = panel.Need<MoveTween>("Track/Ball");
        button.Clicked = () =>
        {
            foreach (var player in players)
                player.Need<ClipPlayer>().Fade("defense", 0.48f);
            Figure.Play(passer, "passBallLRChest", isAbove: true);
            tween.Play();
        };
        Watch(false);
        Step(8, 0.1f);

        // The list follows the finger, and its first line leaves the clip.
        var list = panel.Need("Window/List");
        var height = list.LocalPosition.Y;
        Touch(400, -100, TouchPhase.Began);
        for (var y = -90; y <= 0; y += 10)
            Touch(400, y, TouchPhase.Moved);
        Step(10);
        Touch(400, 0, TouchPhase.Ended);
        Assert.InRange(list.LocalPosition.Y - height, 50, 110);

        Watch(true);
        var before = Painter.ReadWindow();
        Touch(-480, -290, TouchPhase.Began);
        Assert.True(button.Pressed);
        Assert.True(Changed(before, new(-590, -320, 220, 60)) > 5000, "The pressed button looks as before");
        Touch(-480, -290, TouchPhase.Ended);
        Assert.False(button.Pressed);

        // Half a fade later: both run clips half gone, the ball of the tween half way, and only the passer's upper body throws.
        Watch(false);
        Step(11);
        Watch(true);
        foreach (var player in players.Select(player => player.Need<ClipPlayer>()))
        {
            Assert.Equal(0.5f, player.State("run")!.Weight, 0.05f);
            Assert.Equal(0.5f, player.State("defense")!.Weight, 0.05f);
        }
        Assert.Equal(0, tween.Object.LocalPosition.X, 15f);
        const string hips = "root/Bip001/Bip001 Pelvis/";
        Assert.InRange(Apart(passer.Need(hips + "Bip001 L Thigh"), other.Need(hips + "Bip001 L Thigh")), 0, 1);
        Assert.InRange(Apart(passer.Need(hips + "Bip001 Spine"), other.Need(hips + "Bip001 Spine")), 30, 180);

        // The software renderer draws the world half as wide and high, unless told otherwise.
        var quality = App.Quality;
        App.Quality = 2;
        App.SavePicture(picture);
        Step(1, 0);
        App.Quality = quality;
        Step(1, 0);
        Assert.Empty(Lines);

        // Each thing has its part in the picture.
        foreach (var thing in (SceneObject[])[scene.Need("Sparks"), passer, panel.Need("Title"), panel.Need("Track/Ball"), list])
        {
            before = Painter.ReadWindow();
            thing.Active = false;
            Step(1, 0);
            Assert.True(Changed(before, new(-640, -360, 1280, 720)) > 400, $"{thing.Name} is not seen");
        }
    }

    /// <summary>Frames that nobody looks at need not be drawn.</summary>
    static void Watch(bool looks)
    {
        App.DrawsOnlyPictures = !looks;
        if (looks)
            Step(1, 0);
    }

    /// <summary>The largest angle, in degrees, between a bone of one body and the same of another, among these and all below.</summary>
    static float Apart(SceneObject one, SceneObject other)
    {
        var dot = MathF.Abs(Quaternion.Dot(one.LocalRotation, other.LocalRotation));
        var most = float.RadiansToDegrees(2 * MathF.Acos(MathF.Min(dot, 1)));
        foreach (var child in one.Children)
            if (other.Children.FirstOrDefault(same => same.Name == child.Name) is { } same)
                most = MathF.Max(most, Apart(child, same));
        return most;
    }

    static void Touch(float x, float y, TouchPhase phase)
    {
        Input.Send(new Touch(0, new(640 + x, 360 + y), phase));
        Step();
    }

    /// <summary>How many points of the window differ in an area around its middle.</summary>
    static int Changed(Texture before, Rect area)
    {
        var (now, count) = (Painter.ReadWindow(), 0);
        for (var y = 360 + (int)area.Y; y < 360 + area.Top; y++)
            for (var x = 640 + (int)area.X; x < 640 + area.Right; x++)
                if ((now.PixelAt(x, y).ToVector() - before.PixelAt(x, y).ToVector()).Length() > 0.05f)
                    count++;
        return count;
    }
}
