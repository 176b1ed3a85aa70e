using Courtlark.Client;
using Courtlark.Engine;

namespace Courtlark.Play;

/// <summary>Shows templates of screens one at a time, on an interface root of their own.</summary>
sealed class Pages : Component
{
    const string FOLDER = "Gallery/Screens";

    string[] paths = [];
    int current;
    SceneObject? shown;
    Action<string, SceneObject>? drive;

    /// <summary>The paths of the templates in a folder.</summary>
    public static string[] In(string folder) =>
        [.. Directory.GetFiles(Path.Combine(App.PackagedFolder, folder)).Order().Select(file => $"{folder}/{Path.GetFileNameWithoutExtension(file)}")];

    /// <param name="pictures">A folder: each page is shown for some seconds and saved there, and then the program ends.</param>
    /// <param name="parent">Where the pages stand in a running client.</param>
    /// <param name="drive">Told the name of each page that is shown, and its copy.</param>
    public static void Open(string[] paths, string? pictures, float seconds, SceneObject? parent = null, Action<string, SceneObject>? drive = null)
    {
        if (paths is [])
            paths = In(FOLDER);
        if (Array.Find(paths, path => Assets.Load<SceneObject>(path) == null) is { } missing)
            throw new FileNotFoundException($"There is no template {missing}.");
        var pages = (parent ?? Assets.Load<SceneObject>("Gallery/Screen")!.Copy()).Add<Pages>();
        (pages.paths, pages.drive) = (paths, drive);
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
        var template = Assets.Load<SceneObject>(paths[current = page])!;
        // Without a running client there is no script host: the screen is shown as its template has it.
        if (LuaScriptMgr.Instance == null)
            foreach (var script in template.AllBelow<LuaComponent>(inactive: true))
                script.Object.Remove(script);
        shown = template.Copy(Object);
        drive?.Invoke(Path.GetFileName(paths[page]), shown);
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
