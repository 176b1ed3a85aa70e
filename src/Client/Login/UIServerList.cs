namespace Courtlark.Client;

/// <summary>The window in which the player picks an area: groups of ten on the left, the areas of the selected group on the right.</summary>
public sealed class UIServerList : Component
{
    sealed class UIAreaGroupItem(SceneObject button)
    {
        public readonly SceneObject m_SelfGo = button;
        public readonly Label m_TitleLbl = button.Need<Label>("Title");
        public readonly Toggle m_Toggle = button.Need<Toggle>();
        public AreaInfo[] AreaInfoList = [];
    }

    const int GROUP_SERVER_COUNT = 10;

    static readonly (Color Text, Color Outline) selectedTitle = (Color.White, Color.Bytes(79, 33, 9));
    static readonly (Color Text, Color Outline) otherTitle = (Color.Bytes(9, 45, 55), Color.Bytes(171, 222, 236));

    readonly List<UIAreaGroupItem> m_UIBigAreaGroup = [];
    readonly List<UIServerItem> m_UIAreaInfoList = [];
    UIAreaGroupItem? m_PreSelectedUIAreaGroupItem;
    Grid m_ServerItemGrid = null!;
    Grid m_ServerGroupGrid = null!;

    static ServerManager Servers => ServerManager.Instance;

    protected override void OnCreated()
    {
        m_ServerItemGrid = Object.Need<Grid>("Window/Right/Scroll/Grid");
        m_ServerGroupGrid = Object.Need<Grid>("Window/Left/Scroll/Grid");
        Object.Need("Window/ButtonClose/ButtonClose").On.Click = OnCloseClick;
    }

    protected override void OnStarted() => InitServerGroup();

    public void InitServerGroup()
    {
        if (Servers.CurrentBigAreaInfo?.AreaInfoList is not { Count: > 0 } areas)
            return;
        var groups = areas.Chunk(GROUP_SERVER_COUNT).ToArray();
        var title = ConfigManager.Instance.TryGetConfig<ConstStringConfig>(out _) ? CommonFunction.GetConstString("LOGIN_SERVER_AREA_INTERVAL") : "{0} — {1} 区";
        for (var i = 0; i < groups.Length; i++)
        {
            if (i == m_UIBigAreaGroup.Count)
                m_UIBigAreaGroup.Add(new(UILogin.Clone("Prefab/GUI/ServerButton", m_ServerGroupGrid.Object)!));
            var group = m_UIBigAreaGroup[i];
            group.AreaInfoList = groups[i];
            group.m_TitleLbl.Text = string.Format(title, i * GROUP_SERVER_COUNT + 1, i * GROUP_SERVER_COUNT + groups[i].Length);
            group.m_SelfGo.Active = true;
            group.m_SelfGo.LocalPosition = new(0, -m_ServerGroupGrid.CellHeight * i, 0);
            group.m_SelfGo.On.Click = button => OnToggleChange(button, true);
        }
        var lastUsed = Servers.LastLoginAreaId == 0 ? -1 : areas.FindIndex(area => area.AreaID == Servers.LastLoginAreaId);
        OnToggleChange(m_UIBigAreaGroup[lastUsed < 0 ? groups.Length - 1 : lastUsed / GROUP_SERVER_COUNT].m_SelfGo, true);
        SetDefaultServer();
    }

    void OnToggleChange(SceneObject button, bool state)
    {
        if (m_PreSelectedUIAreaGroupItem?.m_SelfGo == button)
            return;
        if ((m_PreSelectedUIAreaGroupItem = m_UIBigAreaGroup.Find(group => group.m_SelfGo == button)) is not { } group)
            return;
        group.m_Toggle.On = state;
        (group.m_TitleLbl.Color, group.m_TitleLbl.EdgeColor) = state ? selectedTitle : otherTitle;
        RefreshServerItem();
    }

    public void RefreshServerItem()
    {
        foreach (var item in m_UIAreaInfoList)
            item.SetActive(false);
        foreach (var (i, area) in (m_PreSelectedUIAreaGroupItem?.AreaInfoList ?? []).Index())
        {
            if (i == m_UIAreaInfoList.Count)
                m_UIAreaInfoList.Add(UILogin.Clone("Prefab/GUI/ServerItem", m_ServerItemGrid.Object)!.Add<UIServerItem>());
            var item = m_UIAreaInfoList[i];
            var (line, column) = m_ServerItemGrid.PerLine == 0 ? (0, i) : Math.DivRem(i, m_ServerItemGrid.PerLine);
            item.SetServerInfo(area);
            item.RestPos(m_ServerItemGrid.CellWidth * column, 0 - m_ServerItemGrid.CellHeight * line);
            item.SetActive(true);
            item.Object.On.Click = OnServerItemClick;
        }
    }

    /// <summary>The header: where the account played last.</summary>
    public void SetDefaultServer()
    {
        var header = Object.Need("Window/Right/Up");
        var area = Servers.GetAreaInfoByAreaId(Servers.LastLoginAreaId);
        header.Active = area?.ListRoleInfo != null;
        if (area?.ListRoleInfo is not { } role)
            return;
        header.Need<Label>("Name").Text = role.name;
        header.Need<Label>("Server").Text = area.Name;
        header.Need<Label>("Lever").Text = $"Lv.{role.level}";
    }

    public void OnServerItemClick(SceneObject item)
    {
        if (UILogin.Instance is not { } screen)
            return;
        SetActive(false);
        if (item.Get<UIServerItem>()?.Data is { IsOpen: true } area)
            screen.UpdateServerInfo(Servers.CurrentChooseArea = Servers.GetAreaInfoByAreaId(area.AreaID));
        else
            CommonFunction.ShowPopupMsg(CommonFunction.GetConstString("LOGIN_SERVER_CLOSED"));
    }

    public void OnCloseClick(SceneObject button) => SetActive(false);

    public void SetActive(bool active) => Object.Active = active;

    public void Clear()
    {
        m_PreSelectedUIAreaGroupItem = null;
        foreach (var group in m_UIBigAreaGroup)
            group.m_SelfGo.Active = false;
    }
}
