using System.Net;

namespace Courtlark.Services;

/// <summary>Hashes and checks passwords off the loop's thread. Five wrong ones for an account mean a minute's wait, for the address that they came from.</summary>
sealed class PasswordGate(LoopQueue loop, ServiceOptions options)
{
    const int MOST_TRIES = 5;

    static readonly TimeSpan wait = TimeSpan.FromMinutes(1);

    readonly Dictionary<(uint Account, IPAddress? Sender), (int Count, DateTimeOffset Last)> tries = [];

    /// <summary>Wrong passwords of each address, for whatever account. A quiet minute ends the count.</summary>
    readonly Dictionary<IPAddress, (int Count, DateTimeOffset Last, DateTimeOffset ToldAt)> guesses = [];

    /// <summary>The newest task of each address. An address has one task done at a time, so that a crowd behind it holds up only itself.</summary>
    readonly Dictionary<IPAddress, Task> newest = [];

    /// <summary>Leaves some processors free for the turns, however many players sign in at once.</summary>
    readonly SemaphoreSlim hashing = new(Math.Max(1, Environment.ProcessorCount / 4));

    /// <param name="find">Runs on the loop's thread.</param>
    /// <returns>The id of the account.</returns>
    public async Task<uint> Check(Func<Account?> find, string password, IPAddress? sender)
    {
        var (id, hash) = await loop.Ask(() => find() is { Password: { } stored } account ? (Count(account.Id, sender), stored) : throw Wrong(sender));
        var isRight = await InTurn(sender, () => hash.Matches(password));
        return await loop.Ask(() =>
        {
            if (!isRight)
                throw Wrong(sender);
            tries.Remove((id, sender));
            return id;
        });
    }

    public Task<PasswordHash> Hash(string password, IPAddress? sender) => InTurn(sender, () => PasswordHash.Of(password, options.PasswordRounds));

    Task<T> InTurn<T>(IPAddress? sender, Func<T> work)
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
        await hashing.WaitAsync();
        try
        {
            return await Task.Run(work);
        }
        finally
        {
            hashing.Release();
        }
    }

    /// <summary>A try counts before its outcome is known, so that guesses sent side by side gain nothing.</summary>
    uint Count(uint id, IPAddress? sender)
    {
        var now = options.Time.GetUtcNow();
        foreach (var (key, old) in tries)
            if (now - old.Last >= wait)
                tries.Remove(key);
        var count = tries.GetValueOrDefault((id, sender)).Count;
        if (count >= MOST_TRIES)
            throw new Refusal("Too many wrong passwords. Please wait a minute.");
        tries[(id, sender)] = (count + 1, now);
        return id;
    }

    /// <summary>Tells the host of an address that guesses, once a minute. The name that it typed is left out, as it may be somebody's password.</summary>
    Refusal Wrong(IPAddress? sender)
    {
        var now = options.Time.GetUtcNow();
        foreach (var (other, old) in guesses)
            if (now - old.Last >= wait)
                guesses.Remove(other);
        var address = sender ?? IPAddress.None;
        var (count, _, toldAt) = guesses.GetValueOrDefault(address);
        count++;
        if (count >= MOST_TRIES && now - toldAt >= wait)
        {
            toldAt = now;
            options.Log($"{address} has tried {count} wrong passwords");
        }
        guesses[address] = (count, now, toldAt);
        return new("The name or the password is wrong.");
    }
}
