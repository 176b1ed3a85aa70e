namespace Courtlark.Client;

/// <summary>The account's books of badges. The same badge may lie in several books at once, but only once for each that is owned in one book.</summary>
public sealed class BadgeSystemInfo
{
    public List<BadgeBook>? books;

    IEnumerable<BadgeBook> Books => books ?? [];

    public void InitBadgeBookData(List<BadgeBook> all) => books = all;
    public void AddBadgeBooks(BadgeBook book) => (books ??= []).Add(book);
    public BadgeBook CreateBadgeBook() => new();
    public BadgeSlot CreateBadgeSlot() => new();
    public void RemoveBadgeBook(uint id) => books?.RemoveAll(book => book.id == id);
    public List<BadgeBook>? GetAllBadgeBooks() => books;
    public BadgeBook? GetBadgeBookByBookId(uint bookid) => books?.Find(book => book.id == bookid);

    public BadgeSlot? GetBadgeSlotByBookIdAndSlotId(uint bookId, uint slotid) =>
        Books.Where(book => book.id == bookId).SelectMany(book => book.slot_list).FirstOrDefault(slot => slot.id == slotid);

    public int GetBadgeUseCountInAllSlots(uint badgeId, uint bookId) => CountIn(GetBadgeBookByBookId(bookId), badgeId);

    public int GetBadgeUseCountInAllBooks(uint badgeId) => Books.Select(book => CountIn(book, badgeId)).DefaultIfEmpty().Max();

    static int CountIn(BadgeBook? book, uint badgeId) => badgeId == 0 ? 0 : book?.slot_list.Count(slot => slot.badge_id == badgeId) ?? 0;

    /// <summary>Below 0 when the book holds more than the account owns.</summary>
    public int GetBadgeleftNumExceptUsed(uint badgeId, uint bookId) =>
        MainPlayer.Instance.GetBadgesGoodByID(badgeId) is { } badge ? (int)badge.GetNum() - GetBadgeUseCountInAllSlots(badgeId, bookId) : 0;

    public int GetBadgeLeftNumExceptAllUsed(uint badgeId) =>
        MainPlayer.Instance.GetBadgesGoodByID(badgeId) is { } badge ? Math.Max(0, (int)badge.GetNum() - GetBadgeUseCountInAllBooks(badgeId)) : 0;

    /// <summary>Counts open slots, in spite of its name.</summary>
    public int GetAllOwnBadgeBooksNum() => Books.Sum(book => book.slot_list.Count(slot => slot.status == BadgeSlotStatus.UNLOCK));

    public void SavePlayerUseBadgeBookId(int bookId)
    {
        foreach (var book in Books)
            book.been_used = book.id == bookId ? 1u : 0;
    }

    public uint GetPlayerUserBadgeBookdId() => books?.Find(book => book.been_used != 0)?.id ?? 1;

    public uint GetBookProvideTotalBadgeLevelByBookId(uint bookId)
    {
        var table = ConfigManager.Instance.GetConfig<BadgeAttrConfig>();
        var level = 0u;
        foreach (var slot in GetBadgeBookByBookId(bookId)?.slot_list ?? [])
            if (slot.badge_id != 0)
                level += (uint)(table.GetBaseConfig(slot.badge_id)?.level ?? 0);
        return level;
    }

    /// <summary>Whether a spare badge fits an open, empty slot of the first book, whichever book is in use.</summary>
    public bool RefreshBadgeRedDot()
    {
        Log.Info("更新涂鸦红点（新）");
        var wanted = (Books.FirstOrDefault()?.slot_list ?? []).Where(slot => slot is { status: BadgeSlotStatus.UNLOCK, badge_id: 0 })
            .Select(slot => GameSystem.Instance.BadgeSlotsConfig.GetConfig(slot.id)?.category).ToHashSet();
        return MainPlayer.Instance.BadgeGoodsList.Values
            .Any(badge => badge.GetBadgeCategory() != BadgeCG.CG_ALL && !badge.IsEquip() && wanted.Contains(badge.GetBadgeCategory()));
    }
}
