namespace Courtlark.Client;

/// <summary>The bar above the court once more, large, when nothing can change on it any more.</summary>
public sealed class FinalScore : Component
{
    /// <summary>A display without that bar, or one that hides it, has no score to show.</summary>
    public void Show(SceneObject? display, (int Left, int Right) points)
    {
        var (board, plates) = (Object.Need("Score"), Object.Need("Score/Plates"));
        CommonFunction.ClearChild(plates);
        var bar = display?.GetBelow<TeamBar>(inactive: true)?.Object;
        board.Active = bar?.Find("Bg") is { Active: true };
        if (!board.Active)
            return;
        foreach (var part in (string[])["Bg", "LeftName", "RightName"])
            bar!.Need(part).Copy(plates).Get<Widget>()?.Alpha = 1;
        board.Need<Label>("Figures/Left").Text = $"{points.Left:d2}";
        board.Need<Label>("Figures/Right").Text = $"{points.Right:d2}";
    }
}
