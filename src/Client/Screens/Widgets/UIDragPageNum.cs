namespace Courtlark.Client;

/// <summary>Beside a grid: a dot for each page, the current one white.</summary>
public sealed class UIDragPageNum : Component
{
    [Setting] public SceneObject? goDuplicate;

    int nCurPage, nTotalPage;
    Sprite[] arPageIcon = [];

    /// <summary>Pages count from 0.</summary>
    public void SetPage(int page, int total)
    {
        nCurPage = Math.Min(page, total);
        if (nTotalPage != total)
            Rebuild(nTotalPage = total);
        foreach (var (index, dot) in arPageIcon.Index())
            dot.Image = index == nCurPage ? "Dot_White" : "Dot_Gray";
    }

    protected override void OnStarted() => goDuplicate?.Active = false;

    void Rebuild(int count)
    {
        if (goDuplicate == null || Object.Get<Grid>() is not { } grid)
            return;
        goDuplicate.Active = false;
        foreach (var dot in arPageIcon)
            dot.Object.DestroyNow();
        arPageIcon = new Sprite[Math.Max(count, 0)];
        for (var i = 0; i < count; i++)
        {
            var dot = goDuplicate.Copy(Object);
            (dot.LocalPosition, dot.Active) = (Vector3.Zero, true);
            arPageIcon[i] = dot.Need<Sprite>();
        }
        grid.Reposition();
    }
}
