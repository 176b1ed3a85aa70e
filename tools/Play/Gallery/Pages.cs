using Courtlark.Engine;

namespace Courtlark.Play;

/// <summary>Shows templates of screens one at a time, on an interface root of their own.</summary>
sealed class Pages : Component
{
    const string FOLDER = "Gallery/Screens";

    string[] paths = [];
    int current;
    SceneObject? shown;

    /// <param name="pictures">A folder: each page is shown for some seconds and saved there, and then the program ends.</param>
    public static void Open(string[] paths, string? pictures, float seconds)
    {
        if (paths is [])
            paths = [.. Directory.GetFiles(Path.Combine(App.PackagedFolder, FOLDER)).Order().Select(file => $"{FOLDER}/{Path.GetFileNameWithoutExtension(file)}")];
        if (Array.Find(paths, path => Assets.Load<SceneObject>(path) == null) is { } missing)
            throw new FileNotFoundException($"There is no template {missing}.");
        var pages = Assets.Load<SceneObject>("Gallery/Screen")!.Copy().Add<Pages>();
        pages.paths = paths;
        if (pictures == null)
            pages.Show(0);
        else
            pages.Run(pages.Photograph(pictures, seconds));
    }

    protected override void OnFrame()
    {
        if (Input.Down(Key.PageDown))
            Show((current + 1) % paths.Length);
        else if (Input.Down(Key.PageUp))
            Show((current + paths.Length - 1) % paths.Length);
    }

    void Show(int page)
    {
        shown?.Destroy();
        shown = Assets.Load<SceneObject>(paths[current = page])!.Copy(Object);
    }

    IEnumerator<Wait> Photograph(string folder, float seconds)
    {
        Directory.CreateDirectory(folder);
        (App.FrameSeconds, App.DrawsOnlyPictures, App.Quality) = (1 / 30f, true, 2);
        for (var page = 0; page < paths.Length; page++)
        {
            Show(page);
            yield return Wait.RealSeconds(seconds);
            App.SavePicture(Path.Combine(folder, $"{Path.GetFileName(paths[page])}.png"));
            yield return Wait.Frame;
        }
        App.Quit();
    }
}
