namespace Courtlark.Services;

/// <summary>Spaces out the invitations from one player to another: each that isn't followed doubles the wait for the next.</summary>
sealed class InvitationPace(TimeProvider time)
{
    /// <summary>A refusal counts at least as much as this many invitations, which makes half a minute.</summary>
    const int REFUSAL = 4;

    static readonly TimeSpan firstWait = TimeSpan.FromSeconds(4);

    /// <summary>After that much quiet all is forgotten.</summary>
    static readonly TimeSpan longestWait = TimeSpan.FromMinutes(10);

    readonly Dictionary<(User From, User To), (int Count, DateTimeOffset Last)> unfollowed = [];

    /// <summary>Counts the invitation if it may go out.</summary>
    public bool TryInvite(User from, User to)
    {
        var now = time.GetUtcNow();
        foreach (var (pair, old) in unfollowed)
            if (now - old.Last >= longestWait)
                unfollowed.Remove(pair);
        var (count, last) = unfollowed.GetValueOrDefault((from, to));
        if (count > 0 && now - last < firstWait * Math.Pow(2, count - 1))
            return false;
        unfollowed[(from, to)] = (count + 1, now);
        return true;
    }

    public void Refuse(User from, User to) =>
        unfollowed[(from, to)] = (Math.Max(unfollowed.GetValueOrDefault((from, to)).Count, REFUSAL), time.GetUtcNow());

    public void Follow(User from, User to) => unfollowed.Remove((from, to));
}
