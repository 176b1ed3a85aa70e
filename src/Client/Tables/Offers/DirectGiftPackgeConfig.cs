/*
 * Loads the PurchasePack table into a dictionary keyed by package id and exports it to scripts as
 * a Lua table. The constructor registers Read, which stores one package per row and keeps the
 * first when an id repeats.
 */
namespace Courtlark.Client;

/// <summary>A row of PurchasePack: a package, its time and its pictures.</summary>
public sealed class DirectGiftPackgeInfo
{
    public uint id;
    public string? name;
    public string? icon;
    public string? purchaseId;
    public long startTime;
    public long endTime;
    public string? channels;
    public string? pic;
    public string? pic2;
    public string? pic3;
    public string? pic4;
    public string? pic5;
}

/// <summary>The gift packages that the hall advertises.</summary>
public sealed class DirectGiftPackgeConfig : ConfigBase
{
    public OrderedDictionary<uint, DirectGiftPackgeInfo> recharges = [];

    public DirectGiftPackgeConfig() => RegisterTable("PurchasePack", Read, TableOptions.LineFeeds | TableOptions.MayBeEmpty);

    /// <summary>
    /// The channels and the five pictures are read with NonEmptyText, the name, icon and purchaseId
    /// with TextOrNull. Every column is read before TryAdd decides whether the id is new.
    /// </summary>
    void Read(TableRow row) => recharges.TryAdd(row.UInt("id"), new()
    {
        id = row.UInt("id"),
        name = row.TextOrNull("name"),
        icon = row.TextOrNull("icon"),
        purchaseId = row.TextOrNull("purchaseId"),
        startTime = row.Time("startTime"),
        endTime = row.Time("endTime"),
        channels = row.NonEmptyText("channels"),
        pic = row.NonEmptyText("pic"),
        pic2 = row.NonEmptyText("pic2"),
        pic3 = row.NonEmptyText("pic3"),
        pic4 = row.NonEmptyText("pic4"),
        pic5 = row.NonEmptyText("pic5"),
    });

    /// <summary>
    /// Packages outside their start and end times are exported too, so the script has to filter by
    /// time.
    /// </summary>
    public LuaTable? GetDirectGiftPackgeConfig() => TableExport.ToLuaArray(recharges.Values);
}
