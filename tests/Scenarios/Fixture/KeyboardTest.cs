namespace Courtlark.Client.Tests;

/// <summary>A player who has only the keyboard.</summary>
public abstract class KeyboardTest : ClientTest
{
    protected static string TextOf(string path) => Scenes.Find(path)!.Need<Label>().Text;

    /// <summary>Walks the focus to a button by the arrow keys, and presses it.</summary>
    protected static void Choose(string path)
    {
        var goal = Scenes.Find(path);
        Assert.True(goal != null, $"{path} is not shown");
        HashSet<(SceneObject?, Key)> tried = [];
        for (var press = 0; press < 60 && Focus.Current != goal; press++)
        {
            var way = goal.Position - Focus.Current!.Position;
            (Key Key, float Gain)[] arrows = [(Key.Right, way.X), (Key.Left, -way.X), (Key.Up, way.Y), (Key.Down, -way.Y)];
            var ranked = arrows.OrderByDescending(arrow => arrow.Gain).Select(arrow => arrow.Key).ToList();
            Press(Focus.IsShown ? ranked.FirstOrDefault(key => tried.Add((Focus.Current, key)), ranked[0]) : Key.Up);
        }
        Assert.True(Focus.Current == goal, $"The arrow keys do not reach {path}; they end on {Focus.Current?.Name}");
        Press(Key.Return);
    }

    /// <summary>Waits until the screen is there and has the keyboard focus.</summary>
    protected void Await(string screen)
    {
        StepUntil(() => Scenes.Find(screen)?.GetBelow<FocusFrame>() is { } frame && frame == FocusFrame.Topmost && !UIManager.Instance!.IsReconnecting
            && Scenes.First<SceneLoading>() == null);
        Step(20);
    }
}
