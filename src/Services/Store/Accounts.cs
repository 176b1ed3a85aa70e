using System.Text.Json;

namespace Courtlark.Services;

/// <summary>All accounts, in one file, so that one write settles all players of a match.</summary>
sealed class Accounts
{
    sealed class Book
    {
        public uint NextId { get; set; } = Account.FIRST_ID;
        public Dictionary<uint, Account> Accounts { get; init; } = [];
    }

    /// <summary>Guests who have never played: only the newest are kept, or strangers could make each save long.</summary>
    const int MOST_ONLOOKERS = 100;

    readonly ServiceOptions options;
    readonly Rules rules;
    readonly DiskQueue disk;
    readonly FailureLog failures;
    readonly string path;

    /// <summary>Callbacks that wait for the next write, to learn whether their change is kept.</summary>
    List<Action<bool>> waiting = [];

    byte[] saved;
    Book book;
    bool isWriting, isSpoilt;
    bool isWritten = true;

    public Accounts(ServiceOptions options, Rules rules, DiskQueue disk)
    {
        (this.options, this.rules, this.disk, failures) = (options, rules, disk, new(options));
        path = Path.Combine(options.DataFolder, "accounts.json");
        saved = File.Exists(path) ? File.ReadAllBytes(path) : "{}"u8.ToArray();
        book = ReadSaved();
    }

    /// <summary>By id. The file leaves out nobody who is online.</summary>
    public Func<uint, bool> IsOnline { get; init; } = _ => false;

    Book ReadSaved()
    {
        var read = SafeFile.Parse<Book>(path, saved);
        if (read.Accounts.ContainsValue(null!))
            throw SafeFile.Damaged(path, new JsonException("An account is empty."));

        // Whoever edits the file may lose the number, and the next newcomer would replace an account.
        read.NextId = Math.Max(read.NextId, read.Accounts.Keys.Append(Account.FIRST_ID - 1).Max() + 1);
        foreach (var account in read.Accounts.Values.Where(account => account.Roles.Count == 0))
        {
            options.Log($"Account {account.Id} had no characters left, so it gets the first ones again.");
            account.Roles.AddRange(rules.FirstRoles);
        }
        return read;
    }

    /// <summary>Don't keep the object: a failed save replaces all of them.</summary>
    public Account this[uint id] => book.Accounts[id];

    /// <summary>An account whose deletion is due is not found any more.</summary>
    public Account? Find(Func<Account, bool> matches) => book.Accounts.Values.FirstOrDefault(account => !IsDeleted(account) && matches(account));

    public Account? Find(string id) => uint.TryParse(id, out var number) ? Find(account => account.Id == number) : null;

    bool IsDeleted(Account account) => account.DeleteAt <= options.Time.GetUtcNow();

    /// <summary>Call it only inside <see cref="Save"/>.</summary>
    public Account Create()
    {
        var account = new Account { Id = book.NextId++, CreatedAt = options.Time.GetUtcNow().ToUnixTimeSeconds(), Roles = [.. rules.FirstRoles] };
        if (options.SkipsTutorial)
        {
            account.CreateStep = Progress.LAST_CREATE_STEP;
            foreach (var module in rules.Guides.Keys)
                account.Guides[module] = true;
        }
        return book.Accounts[account.Id] = account;
    }

    /// <summary>Makes a change at once and keeps it with the next write. When either fails, everything is as it was at the last one.</summary>
    /// <param name="change">May refuse, by a <see cref="Refusal"/>, before it has changed anything.</param>
    /// <param name="then">Learns whether the change is on the disk; only then may a player hear of it.</param>
    public void Save(Action change, Action<bool> then)
    {
        try
        {
            change();
        }
        catch (Exception error) when (error is not Refusal)
        {
            isSpoilt = true;
            if (!isWriting)
                Restore();
            throw;
        }
        waiting.Add(then);
    }

    /// <summary>One write for all changes that have come during the last one.</summary>
    public void Step()
    {
        if (isWriting || waiting.Count == 0)
            return;
        var (json, told) = (Serialize(), waiting);
        waiting = [];
        if (json.AsSpan().SequenceEqual(saved))
        {
            // Nothing has changed, as when a player just comes back, so even a full disk doesn't matter.
            Tell(told, isSaved: true);
            return;
        }
        isWriting = true;
        disk.Do(() => TryWrite(json), isSaved =>
        {
            isWriting = false;
            if (isSaved)
                saved = json;
            if (!isSaved || isSpoilt)
                Restore();
            Tell(told, isSaved);
        });
    }

    /// <summary>After the last step: writes what still waits.</summary>
    /// <returns>Whether the latest change is on the disk.</returns>
    public bool Close()
    {
        disk.Finish();
        return waiting.Count > 0 ? TryWrite(Serialize()) : isWritten;
    }

    byte[] Serialize()
    {
        var onlookers = book.Accounts.Values.Where(account => account.IsOnlooker).OrderByDescending(account => account.Id);
        var gone = book.Accounts.Values.Where(IsDeleted).Concat(onlookers.Skip(MOST_ONLOOKERS)).Where(account => !IsOnline(account.Id)).ToHashSet();
        return SafeFile.Format(new Book { NextId = book.NextId, Accounts = book.Accounts.Where(pair => !gone.Contains(pair.Value)).ToDictionary() });
    }

    bool TryWrite(byte[] json)
    {
        try
        {
            SafeFile.Write(path, json);
            return isWritten = true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            failures.Add($"{path} cannot be written: {error.Message}");
            return isWritten = false;
        }
    }

    void Restore()
    {
        var known = book.Accounts;
        book = ReadSaved();

        // Whom the file leaves out may have come back since, so he stays known until the end. Higher ids were given after the last write.
        foreach (var (id, account) in known.Where(entry => entry.Key < book.NextId))
            book.Accounts.TryAdd(id, account);
        isSpoilt = false;
        var lost = waiting;
        waiting = [];
        Tell(lost, isSaved: false);
    }

    void Tell(List<Action<bool>> people, bool isSaved)
    {
        foreach (var tell in people)
        {
            try
            {
                tell(isSaved);
            }
            catch (Exception error)
            {
                options.Log($"Nobody heard whether a change was kept: {error}");
            }
        }
    }
}
