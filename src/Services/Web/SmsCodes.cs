using System.Security.Cryptography;

namespace Courtlark.Services;

/// <summary>Verification codes for phone numbers. There is no SMS: the host reads the code on his console and passes it on.</summary>
sealed class SmsCodes(ServiceOptions options)
{
    sealed record Issued(string Code, DateTimeOffset Expiry)
    {
        public int Tries { get; set; }
    }

    const int MOST_TRIES = 5;
    const int MOST_OPEN = 256;

    static readonly TimeSpan life = TimeSpan.FromMinutes(5);

    readonly Dictionary<string, Issued> open = [];

    /// <summary>While a code lasts it is shown again, not replaced: asking anew must not bring new tries.</summary>
    public void Send(string phone)
    {
        var now = options.Time.GetUtcNow();
        foreach (var (number, old) in open)
            if (old.Expiry <= now)
                open.Remove(number);
        if (open.Count >= MOST_OPEN || open.GetValueOrDefault(phone)?.Tries >= MOST_TRIES)
            throw new Refusal("Too many tries. Please wait five minutes.");
        open.TryAdd(phone, new(RandomNumberGenerator.GetString("0123456789", 4), now + life));
        options.Log($"The verification code for {phone} is {open[phone].Code}");
    }

    /// <summary>Uses the codes up, all or none.</summary>
    public void Redeem(params (string Phone, string Code)[] proofs)
    {
        foreach (var (phone, code) in proofs)
        {
            if (open.GetValueOrDefault(phone) is not { Tries: < MOST_TRIES } issued || issued.Expiry <= options.Time.GetUtcNow())
                throw new Refusal("This code has expired. Please ask for a new one.");
            if (Secrets.Same(issued.Code, code))
                continue;
            issued.Tries++;
            throw new Refusal("The code is wrong.");
        }
        foreach (var (phone, _) in proofs)
            open.Remove(phone);
    }
}
