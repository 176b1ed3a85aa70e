namespace Courtlark.Net;

/// <summary>A TCP link's requests that wait for their answers, one of each kind, oldest first. Links send and are answered on threads of their own.</summary>
sealed class SentRequests
{
    readonly Lock gate = new();
    readonly List<ResendPack> requests = [];

    public ResendPack? Newest
    {
        get
        {
            lock (gate)
                return requests.LastOrDefault();
        }
    }

    /// <returns>False when one of its kind waits already.</returns>
    public bool Add(ResendPack request)
    {
        lock (gate)
        {
            if (requests.Exists(other => other.msgID == request.msgID))
                return false;
            requests.Add(request);
            return true;
        }
    }

    /// <returns>Whether some were answered and none waits any more.</returns>
    public bool Settle(Predicate<ResendPack> isAnswered)
    {
        lock (gate)
            return requests.RemoveAll(isAnswered) > 0 && requests.Count == 0;
    }

    /// <summary>Forgets the others.</summary>
    public ResendPack[] Keep(Predicate<ResendPack> isWorthIt)
    {
        lock (gate)
        {
            requests.RemoveAll(request => !isWorthIt(request));
            return [.. requests];
        }
    }

    public bool Has(Predicate<ResendPack> match)
    {
        lock (gate)
            return requests.Exists(match);
    }

    public void Remove(ResendPack request)
    {
        lock (gate)
            requests.Remove(request);
    }

    public void Clear()
    {
        lock (gate)
            requests.Clear();
    }
}
