namespace Courtlark.Client;

/// <summary>Shows the bar above the court once more, large, when the score is final.</summary>
public sealed class FinalScore : Component
{
    protected override void OnEnabled()
    {
        if (GameSystem.Instance.mClient?.mCurMatchView is { } view)
            Show(view.m_uiMatch?.displayObject, view.Points);
    }

    /// <summary>A display that hides its bar has no score to show.</summary>
    void Show(SceneObject? display, (int Left, int Right) points)
    {
        var bar = display?.GetBelow<TeamBar>(inactive: true)?.Object ?? display;
        var board = Object.Need("Score");
        var (plates, figures) = (board.Need("Plates"), board.Need("Figures"));
        CommonFunction.ClearChild(plates);
        board.Active = bar?.Find("Bg") is { Active: true };
        Object.Need("Band").Active = board.Active;
        if (!board.Active)
            return;
        var middle = bar!.Need("Bg").LocalPosition;
        foreach (var name in (string[])["Bg", "LeftName", "RightName"])
            if (bar.Find("RightScore") != null && bar.Find(name) is { } part)
            {
                var copy = part.Copy(plates);
                copy.LocalPosition -= middle;
                copy.Get<Widget>()?.Alpha = 1;
            }
        Write("Left", points.Left);
        Write("Right", points.Right);
        // Without opponents there is only the player's own score.
        figures.Need<Label>("Middle").Text = bar.Find("RightScore") != null ? CommonFunction.GetConstString("STR_RESULT_FINAL") : $"{points.Left}";

        void Write(string side, int number)
        {
            var figure = figures.Need<Label>(side);
            var place = bar.Find(side + "Score");
            figure.Object.Active = place != null;
            figure.Object.LocalPosition = new((place?.LocalPosition ?? middle).X - middle.X, 0, 0);
            figure.Text = $"{number:d2}";
        }
    }
}
