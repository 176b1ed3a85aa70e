using System.Collections.Concurrent;

namespace Courtlark.Client;

/// <summary>Hands what outside services report on threads of their own to the next frame. Take <c>Instance</c> on the main thread and keep it.</summary>
public sealed class MainThreadQueue : OtherSDK.MonoSingleton<MainThreadQueue>
{
    readonly int mainThread = Environment.CurrentManagedThreadId;
    readonly ConcurrentQueue<Action> posted = [];

    public bool IsCurrentThread => Environment.CurrentManagedThreadId == mainThread;

    public void Post(Action action) => posted.Enqueue(action);

    /// <summary>What is posted meanwhile waits for the next frame, so that no sender can hold this one up.</summary>
    protected override void OnFrame()
    {
        for (var left = posted.Count; left > 0 && posted.TryDequeue(out var action); left--)
            action();
    }
}
