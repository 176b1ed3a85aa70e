using System.Collections.Concurrent;

namespace Courtlark.Services;

/// <summary>Brings the work of HTTP handlers to the thread that owns the state.</summary>
sealed class LoopQueue
{
    readonly ConcurrentQueue<Action> waiting = new();
    readonly CancellationTokenSource closing = new();

    /// <summary>The work's result or exception arrives after the next step.</summary>
    public Task<T> Ask<T>(Func<T> work)
    {
        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        waiting.Enqueue(() =>
        {
            try
            {
                answer.SetResult(work());
            }
            catch (Exception error)
            {
                answer.SetException(error);
            }
        });
        return answer.Task.WaitAsync(closing.Token);
    }

    public void RunAll()
    {
        for (var count = waiting.Count; count > 0 && waiting.TryDequeue(out var work); count--)
            work();
    }

    public void Close() => closing.Cancel();
}
