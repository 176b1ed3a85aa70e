namespace Courtlark.Engine;

/// <summary>Ends the program after some seconds, for runs that nobody watches, and saves a picture of what its window showed last.</summary>
public sealed class Photographer : Component
{
    /// <summary>False for what would never end, such as NaN, and for times in the past.</summary>
    public static bool CanWait(float seconds) => float.IsFinite(seconds) && seconds >= 0;

    /// <summary>The seconds are real ones, and go on counting when the scene changes.</summary>
    public static void QuitWith(string picture, float seconds)
    {
        // Whoever ends the run earlier has no picture.
        Environment.ExitCode = 1;
        new SceneObject(nameof(Photographer)) { SurvivesScenes = true }.Add<Photographer>().After(seconds, () =>
        {
            Environment.ExitCode = 0;
            App.SavePicture(picture);
            App.Quit();
        }, real: true);
    }
}
