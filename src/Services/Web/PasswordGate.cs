using System.Net;

namespace Courtlark.Services;

/// <summary>Hashes and checks passwords off the loop's thread. Five wrong ones for an account mean a minute's wait, for the address that they came from.</summary>
sealed class PasswordGate(LoopQueue loop, TimeProvider time)
{
    const int MOST_TRIES = 5;

    static readonly TimeSpan wait = TimeSpan.FromMinutes(1);

    readonly Dictionary<(uint Account, IPAddress? Sender), (int Count, DateTimeOffset Last)> tries = [];

    /// <summary>A crowd that signs in must leave processors for the turns.</summary>
    readonly SemaphoreSlim hashing = new(Math.Max(1, Environment.ProcessorCount / 4));

    /// <param name="find">Runs on the loop's thread.</param>
    /// <returns>The id of the account.</returns>
    public async Task<uint> Check(Func<Account?> find, string password, IPAddress? sender)
    {
        var (id, hash) = await loop.Ask(() => find() is { Password: { } stored } account ? (Count(account.Id, sender), stored) : throw Wrong());
        if (!await InTurn(() => hash.Matches(password)))
            throw Wrong();
        await loop.Ask(() => tries.Remove((id, sender)));
        return id;
    }

    public Task<PasswordHash> Hash(string password, int rounds) => InTurn(() => PasswordHash.Of(password, rounds));

    async Task<T> InTurn<T>(Func<T> work)
    {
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
        var now = time.GetUtcNow();
        foreach (var (key, old) in tries)
            if (now - old.Last >= wait)
                tries.Remove(key);
        var count = tries.GetValueOrDefault((id, sender)).Count;
        if (count >= MOST_TRIES)
            throw new Refusal("Too many wrong passwords. Please wait a minute.");
        tries[(id, sender)] = (count + 1, now);
        return id;
    }

    static Refusal Wrong() => new("The name or the password is wrong.");
}
