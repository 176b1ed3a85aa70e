using System.Collections.Concurrent;

namespace Courtlark.Services;

/// <summary>Brings the work of other threads to the one that owns the state.</summary>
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

    public Task Ask(Action work) => Ask(() =>
    {
        work();
        return true;
    });

    /// <summary>For work that goes on after the step, such as waiting for the disk.</summary>
    public Task<T> Ask<T>(Func<Task<T>> work) => Ask<Task<T>>(work).Unwrap().WaitAsync(closing.Token);

    public void Post(Action work) => waiting.Enqueue(work);

    public void RunAll()
    {
        for (var count = waiting.Count; count > 0 && waiting.TryDequeue(out var work); count--)
            work();
    }

    public void Close() => closing.Cancel();
}
