namespace Courtlark.Services;

/// <summary>Who has invited whom, until he follows. Each reminder that isn't followed doubles the wait for the next.</summary>
sealed class Invitations(ServiceOptions options)
{
    static readonly TimeSpan firstWait = TimeSpan.FromSeconds(4);

    /// <summary>After that much quiet the next invitation counts as the first, and the last one expires, unless its sender still sits in a room.</summary>
    static readonly TimeSpan longestWait = TimeSpan.FromMinutes(10);

    /// <summary>Between two looks through all pairs: one for each invitation would let a few people's floods hold up every match.</summary>
    static readonly TimeSpan cleaningInterval = TimeSpan.FromSeconds(1);

    /// <summary>A host may open another room and invite everybody into it: this many times without a wait.</summary>
    const int MOST_ROOMS = 8;

    readonly record struct Unfollowed(int Count, ulong Room, int Rooms, TimeSpan Last);

    readonly Dictionary<(User From, User To), Unfollowed> unfollowed = [];
    TimeSpan cleanedAt;

    public bool HasInvited(User from, User to) => unfollowed.ContainsKey((from, to));

    public bool HasInvited(User from, User to, TimeSpan within) =>
        unfollowed.TryGetValue((from, to), out var last) && options.Uptime - last.Last < within;

    /// <summary>Counts the invitation if it may go out.</summary>
    public bool TryInvite(User from, User to, ulong room)
    {
        var now = options.Uptime;
        if (now - cleanedAt >= cleaningInterval)
            Clean(now);
        var past = unfollowed.GetValueOrDefault((from, to));
        if (now - past.Last >= longestWait)
            past = default;
        if (past.Room != room && past.Rooms < MOST_ROOMS)
        {
            unfollowed[(from, to)] = new(Math.Max(past.Count, 1), room, past.Rooms + 1, now);
            return true;
        }
        if (now - past.Last < firstWait * Math.Pow(2, past.Count - 1))
            return false;
        unfollowed[(from, to)] = past with { Count = past.Count + 1, Last = now };
        return true;
    }

    public void Follow(User from, User to) => unfollowed.Remove((from, to));

    void Clean(TimeSpan now)
    {
        cleanedAt = now;
        foreach (var (pair, old) in unfollowed)
            if (now - old.Last >= longestWait && pair.From.Room == null)
                unfollowed.Remove(pair);
    }
}
