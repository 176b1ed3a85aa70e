namespace Courtlark.Engine;

/// <summary>Ends a run that nobody watches, and leaves a picture of what it showed last.</summary>
public sealed class Photographer : Component
{
    /// <summary>The seconds are real ones, and go on counting when the scene changes.</summary>
    public static void QuitWith(string picture, float seconds) =>
        new SceneObject(nameof(Photographer)) { SurvivesScenes = true }.Add<Photographer>().After(seconds, () =>
        {
            App.SavePicture(picture);
            App.Quit();
        }, real: true);
}
