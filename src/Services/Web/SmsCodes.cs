using System.Net;
using System.Security.Cryptography;

namespace Courtlark.Services;

/// <summary>
/// Verification codes for phone numbers. There is no SMS: the host reads the code on his console and passes it on.
/// Each address has codes of its own, which only it can try, so that nobody's requests and wrong tries keep the owner of a number out.
/// </summary>
sealed class SmsCodes(ServiceOptions options)
{
    /// <summary>An address's requests and tries for a phone number.</summary>
    sealed class Request
    {
        public string Code { get; set; } = "";
        public TimeSpan Expiry { get; set; }
        public TimeSpan? ShownAt { get; set; }
        public int WrongTries { get; set; }
        public TimeSpan KeptUntil { get; set; }
    }

    /// <summary>
    /// Many addresses have many tries, and a limit for all of them together would let them keep the owner out. So a code has letters too:
    /// clients take just four characters, but that makes a million codes. Letters that look like digits are left out.
    /// </summary>
    const string CHARACTERS = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";

    const int MOST_TRIES = 5;

    /// <summary>For one address.</summary>
    const int MOST_REQUESTS = 8;

    static readonly TimeSpan life = TimeSpan.FromMinutes(5);

    /// <summary>Wrong tries are remembered for longer than a code lasts, or a code could be guessed with patience.</summary>
    static readonly TimeSpan memory = TimeSpan.FromHours(1);

    /// <summary>Less than the player's countdown to a new request.</summary>
    static readonly TimeSpan showInterval = TimeSpan.FromSeconds(45);

    readonly Dictionary<(IPAddress? Asker, string Phone), Request> requests = [];

    /// <summary>While a code lasts it is shown again, not replaced.</summary>
    public void Send(IPAddress? asker, string phone)
    {
        var now = options.Uptime;
        foreach (var (key, old) in requests)
            if (old.KeptUntil <= now)
                requests.Remove(key);
        if (!requests.TryGetValue((asker, phone), out var request))
        {
            List<Request> others = [.. requests.Where(other => Equals(other.Key.Asker, asker)).Select(other => other.Value)];
            if (others.Count >= MOST_REQUESTS)
                throw TooMany(others.Min(other => other.KeptUntil) - now);
            requests[(asker, phone)] = request = new();
        }
        if (request.WrongTries >= MOST_TRIES)
            throw TooMany(request.KeptUntil - now);
        if (request.Expiry <= now)
        {
            (request.Code, request.Expiry, request.ShownAt) = (RandomNumberGenerator.GetString(CHARACTERS, 4), now + life, null);
            if (request.KeptUntil < request.Expiry)
                request.KeptUntil = request.Expiry;
        }
        if (now - request.ShownAt < showInterval)
            return;
        request.ShownAt = now;
        options.Log($"The verification code for {phone}, requested from {asker}, is {request.Code}");
    }

    /// <summary>Uses the codes up, all or none.</summary>
    public void Redeem(IPAddress? asker, params (string Phone, string Code)[] proofs)
    {
        var now = options.Uptime;
        foreach (var (phone, code) in proofs)
        {
            if (requests.GetValueOrDefault((asker, phone)) is not { } request || request.Expiry <= now)
                throw new Refusal("This code has expired. Please ask for a new one.");
            if (request.WrongTries >= MOST_TRIES)
                throw TooMany(request.KeptUntil - now);
            if (Secrets.Same(request.Code, code.ToUpperInvariant()))
                continue;
            request.KeptUntil = now + memory;
            if (++request.WrongTries == MOST_TRIES)
                options.Log($"{asker} has tried {MOST_TRIES} wrong codes for {phone}");
            throw new Refusal("The code is wrong.");
        }
        foreach (var (phone, _) in proofs)
            requests.Remove((asker, phone));
    }

    static Refusal TooMany(TimeSpan wait) => new($"Too many tries. Please wait {Math.Ceiling(wait.TotalMinutes)} min.");
}
