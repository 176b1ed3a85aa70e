namespace Courtlark.Client;

/// <summary>The account's books of badges.</summary>
public sealed class BadgeSystemInfo
{
    public List<BadgeBook>? books;

    public BadgeBook? GetBadgeBookByBookId(uint id) => books?.Find(book => book.id == id);
}
