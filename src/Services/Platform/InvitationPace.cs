namespace Courtlark.Services;

/// <summary>Spaces out the invitations from one player to another: each reminder that isn't followed doubles the wait for the next.</summary>
sealed class InvitationPace(ServiceOptions options)
{
    static readonly TimeSpan firstWait = TimeSpan.FromSeconds(4);

    /// <summary>After that much quiet all is forgotten.</summary>
    static readonly TimeSpan longestWait = TimeSpan.FromMinutes(10);

    /// <summary>Between two looks through all pairs: one for each invitation would let a few people's floods hold up every match.</summary>
    static readonly TimeSpan cleaningInterval = TimeSpan.FromSeconds(1);

    /// <summary>A host who changes the mode opens another room and invites everybody into it: this many times without a wait.</summary>
    const int MOST_ROOMS = 8;

    readonly record struct Unfollowed(int Count, int Rooms, TimeSpan Last);

    readonly Dictionary<(User From, User To), Unfollowed> unfollowed = [];
    TimeSpan cleanedAt;

    /// <summary>Counts the invitation if it may go out.</summary>
    /// <param name="isReminder">He has an invitation into the same room already.</param>
    public bool TryInvite(User from, User to, bool isReminder)
    {
        var now = options.Uptime;
        if (now - cleanedAt >= cleaningInterval)
            Clean(now);
        var past = unfollowed.GetValueOrDefault((from, to));
        if (!isReminder && past.Rooms < MOST_ROOMS)
        {
            unfollowed[(from, to)] = past with { Count = Math.Max(past.Count, 1), Rooms = past.Rooms + 1, Last = now };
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
            if (now - old.Last >= longestWait)
                unfollowed.Remove(pair);
    }
}
