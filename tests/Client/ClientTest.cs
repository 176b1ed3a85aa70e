namespace Courtlark.Client.Tests;

/// <summary>A test with a fresh engine without a window, and the lines that were logged. Its data folder is its own.</summary>
public abstract class ClientTest : IDisposable
{
    protected ClientTest()
    {
        App.Start(new(Window: false));
        Log.Written += (text, _, kind) => Lines.Add($"{kind}: {text}");
    }

    protected List<string> Lines { get; } = [];

    protected static void Step(int frames = 1, float seconds = 0.02f)
    {
        for (var i = 0; i < frames; i++)
            App.Step(seconds);
    }

    public virtual void Dispose()
    {
        App.Stop();
        GC.SuppressFinalize(this);
    }
}
