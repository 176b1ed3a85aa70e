namespace Courtlark.Services;

/// <summary>Hashes and checks passwords off the loop's thread. Five wrong ones for an account mean a minute's wait.</summary>
sealed class PasswordGate(LoopQueue loop, TimeProvider time)
{
    const int MOST_TRIES = 5;

    static readonly TimeSpan wait = TimeSpan.FromMinutes(1);

    readonly Dictionary<uint, (int Count, DateTimeOffset Last)> tries = [];

    /// <summary>A crowd that signs in must leave processors for the turns.</summary>
    readonly SemaphoreSlim hashing = new(Math.Max(1, Environment.ProcessorCount / 4));

    /// <param name="find">Runs on the loop's thread.</param>
    /// <returns>The id of the account.</returns>
    public async Task<uint> Check(Func<Account?> find, string password)
    {
        var (id, hash) = await loop.Ask(() => find() is { Password: { } stored } account ? (Count(account.Id), stored) : throw Wrong());
        if (!await InTurn(() => hash.Matches(password)))
            throw Wrong();
        await loop.Ask(() => tries.Remove(id));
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
    uint Count(uint id)
    {
        var now = time.GetUtcNow();
        var count = tries.TryGetValue(id, out var earlier) && now - earlier.Last < wait ? earlier.Count : 0;
        if (count >= MOST_TRIES)
            throw new Refusal("Too many wrong passwords. Please wait a minute.");
        tries[id] = (count + 1, now);
        return id;
    }

    static Refusal Wrong() => new("The name or the password is wrong.");
}
