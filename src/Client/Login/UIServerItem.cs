using System.Globalization;

namespace Courtlark.Client;

/// <summary>An area in the server list, with the account's level there.</summary>
public sealed class UIServerItem : Component
{
    static readonly Color closed = new(0.5f, 0.5f, 0.5f);

    public AreaInfo? Data { get; private set; }

    public void SetServerInfo(AreaInfo area)
    {
        Data = area;
        var role = area.ListRoleInfo ??= new();
        if (role.level == 0)
            role.level = ServerManager.Instance.GetRoleState(area.AreaID);
        Object.Need<Label>("Name").Text = area.Name;
        Object.Need("ServerState").Active = area.Recommend;
        RefreshState(area.IsOpen);
        Object.Need("Level").Active = Object.Need("player").Active = role.level > 0;
        Object.Need<Label>("Level/Text").Text = $"Lv.{role.level}";
    }

    public void RefreshState(bool open)
    {
        foreach (var part in (string[])["Level/Text", "Name", "", "Icon", "ServerState"])
            Object.Need<Widget>(part).Color = open ? Color.White : closed;
    }

    public void RestPos(float x, float y)
    {
        Object.LocalPosition = new(x, y, 0);
        Object.Name = y.ToString(CultureInfo.InvariantCulture);
    }

    public void SetActive(bool active) => Object.Active = active;

    public string GetIconName() => Object.Need<Sprite>("Icon").Image;
}
