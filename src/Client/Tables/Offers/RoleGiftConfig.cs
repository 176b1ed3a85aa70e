namespace Courtlark.Client;

/// <summary>The roles that a gift offers. Not registered: no screen shows it.</summary>
public sealed class RoleGiftConfig : ConfigBase
{
    public OrderedDictionary<uint, List<uint>> roleList = [];

    public RoleGiftConfig() => RegisterTable("RoleGift",
        row => roleList.Add(row.Strict.UInt("id"), [.. row.Cells.Where(cell => cell.Title is "role1" or "role2" or "role3").Select(cell => StrictCell.UInt(cell.Text))]),
        TableOptions.LineFeeds | TableOptions.MayBeEmpty);

    public List<uint>? GetRoleGiftList(uint id) => roleList.GetValueOrDefault(id);
}
