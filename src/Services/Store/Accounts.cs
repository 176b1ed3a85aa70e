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

    readonly ServiceOptions options;
    readonly string path;
    byte[] saved;
    Book book;

    public Accounts(ServiceOptions options)
    {
        this.options = options;
        path = Path.Combine(options.DataFolder, "accounts.json");
        saved = File.Exists(path) ? File.ReadAllBytes(path) : "{}"u8.ToArray();
        book = SafeFile.Parse<Book>(path, saved);
    }

    /// <summary>Don't keep the object: a failed save replaces all of them.</summary>
    public Account this[uint id] => book.Accounts[id];

    /// <summary>An account whose deletion is due is not found any more.</summary>
    public Account? Find(Func<Account, bool> matches) => book.Accounts.Values.FirstOrDefault(account => !IsDeleted(account) && matches(account));

    public Account? Find(string id) => uint.TryParse(id, out var number) ? Find(account => account.Id == number) : null;

    bool IsDeleted(Account account) => account.DeleteAt <= options.Time.GetUtcNow();

    /// <summary>Call it only inside <see cref="TrySave"/>.</summary>
    public Account Create(Rules rules)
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

    /// <summary>Makes a change and writes it to disk. When either fails, everything is as it was before.</summary>
    public bool TrySave(Action change)
    {
        var isSaved = false;
        try
        {
            change();
            var kept = new Book { NextId = book.NextId, Accounts = book.Accounts.Where(pair => !IsDeleted(pair.Value)).ToDictionary() };
            var json = JsonSerializer.SerializeToUtf8Bytes(kept);
            SafeFile.Write(path, json);
            (saved, isSaved) = (json, true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            options.Log($"{path} cannot be written: {error.Message}");
        }
        finally
        {
            if (!isSaved)
                book = SafeFile.Parse<Book>(path, saved);
        }
        return isSaved;
    }
}
