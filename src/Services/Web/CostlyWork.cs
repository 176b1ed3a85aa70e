using System.Net;

namespace Courtlark.Services;

/// <summary>Passwords, signatures and digests of packages cost processor time, so they are done off the loop's thread, and few at once.</summary>
sealed class CostlyWork
{
    /// <summary>The newest task of each address. An address has one task done at a time, so that a crowd behind it holds up only itself.</summary>
    readonly Dictionary<IPAddress, Task> newest = [];

    /// <summary>Leaves some processors free for the turns, however many players sign in at once.</summary>
    readonly SemaphoreSlim places = new(Math.Max(1, Environment.ProcessorCount / 4));

    public Task<T> Do<T>(IPAddress? sender, Func<T> work)
    {
        var address = sender ?? IPAddress.None;
        lock (newest)
        {
            foreach (var (other, task) in newest)
                if (task.IsCompleted)
                    newest.Remove(other);
            var done = RunAfter(newest.GetValueOrDefault(address, Task.CompletedTask), work);
            newest[address] = done;
            return done;
        }
    }

    async Task<T> RunAfter<T>(Task earlier, Func<T> work)
    {
        await earlier.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        await places.WaitAsync();
        try
        {
            return await Task.Run(work);
        }
        finally
        {
            places.Release();
        }
    }
}
