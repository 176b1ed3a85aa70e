using System.Net;
using System.Security.Cryptography;

namespace Courtlark.Services;

/// <summary>
/// Verification codes for phone numbers. There is no SMS: the host reads the code on his console and passes it on.
/// Each address has codes of its own, so that nobody's requests and wrong tries keep the owner of a number out.
/// </summary>
sealed class SmsCodes(ServiceOptions options)
{
    sealed record Issued(string Code)
    {
        public DateTimeOffset Expiry { get; set; }
        public int Tries { get; set; }
        public DateTimeOffset ShownAt { get; set; }
    }

    const int MOST_TRIES = 5;

    /// <summary>For one address.</summary>
    const int MOST_OPEN = 8;

    static readonly TimeSpan life = TimeSpan.FromMinutes(5);

    /// <summary>For an address that has used up its tries for a number: four digits would not last against patience.</summary>
    static readonly TimeSpan penalty = TimeSpan.FromHours(1);

    /// <summary>Less than the player's countdown to a new request.</summary>
    static readonly TimeSpan showInterval = TimeSpan.FromSeconds(45);

    readonly Dictionary<(IPAddress? Asker, string Phone), Issued> open = [];

    /// <summary>While a code lasts it is shown again, not replaced: asking anew must not bring new tries.</summary>
    public void Send(IPAddress? asker, string phone)
    {
        var now = options.Time.GetUtcNow();
        foreach (var (key, old) in open)
            if (old.Expiry <= now)
                open.Remove(key);
        if (!open.TryGetValue((asker, phone), out var issued))
        {
            if (open.Keys.Count(key => Equals(key.Asker, asker)) >= MOST_OPEN)
                throw TooMany("five minutes");
            open[(asker, phone)] = issued = new(RandomNumberGenerator.GetString("0123456789", 4)) { Expiry = now + life };
        }
        if (issued.Tries >= MOST_TRIES)
            throw TooMany("an hour");
        if (now - issued.ShownAt < showInterval)
            return;
        issued.ShownAt = now;
        options.Log($"The verification code for {phone}, requested from {asker}, is {issued.Code}");
    }

    /// <summary>Uses the codes up, all or none.</summary>
    public void Redeem(IPAddress? asker, params (string Phone, string Code)[] proofs)
    {
        var now = options.Time.GetUtcNow();
        foreach (var (phone, code) in proofs)
        {
            if (open.GetValueOrDefault((asker, phone)) is not { Tries: < MOST_TRIES } issued || issued.Expiry <= now)
                throw new Refusal("This code has expired. Please ask for a new one.");
            if (Secrets.Same(issued.Code, code))
                continue;
            if (++issued.Tries == MOST_TRIES)
            {
                issued.Expiry = now + penalty;
                options.Log($"{asker} has tried {MOST_TRIES} wrong codes for {phone}");
            }
            throw new Refusal("The code is wrong.");
        }
        foreach (var (phone, _) in proofs)
            open.Remove((asker, phone));
    }

    static Refusal TooMany(string wait) => new($"Too many tries. Please wait {wait}.");
}
