namespace Courtlark.Client;

/// <summary>
/// The platform's video player. The desktop build has no decoder: it answers every video with an error in the next frame,
/// so that whoever waits for one goes on. A platform that has a decoder overrides <see cref="Open"/>.
/// </summary>
public class VideoPlayer : Component
{
    public enum PlayState
    {
        NotReady,
        Ready,
        Playing,
        Paused,
    }

    const int UNKNOWN_ERROR = 1, UNSUPPORTED_FORMAT = -1010;

    [Setting] public string FileName = "";
    [Setting] public bool Loop;
    [Setting] public bool AutoPlay = true;
    [Setting] public Vector2 Size;

    public Action? Ready, Ended;

    /// <summary>Gets the error code and the extra code.</summary>
    public Action<int, int>? Failed;

    public PlayState State { get; protected set; }

    /// <summary>The address of the copy that a patch has put into the data folder; without one the name stays, and means the shipped video.</summary>
    public static string Locate(string name) => SafeFiles.Inside(App.DataFolder, name) is { } file && File.Exists(file) ? $"file://{file}" : name;

    public void Load(string location)
    {
        (FileName, State) = (location, PlayState.NotReady);
        Open();
    }

    public void Play()
    {
        if (State != PlayState.NotReady)
            State = PlayState.Playing;
    }

    public void Pause() => State = PlayState.Paused;

    protected virtual void Open() => After(0, () => Failed?.Invoke(UNKNOWN_ERROR, UNSUPPORTED_FORMAT), real: true);
}
