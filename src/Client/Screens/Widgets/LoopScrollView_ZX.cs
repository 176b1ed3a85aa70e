using System.Globalization;

namespace Courtlark.Client;

/// <summary>
/// A list of any length from a few objects: the item that has left the view at one end is moved to the other and given the next index.
/// It stands beside the grid, whose parent is the scroll view. An item's name is its data index, so nobody else may rename it.
/// </summary>
public sealed class LoopScrollView_ZX : Component
{
    public delegate void OnItemChange(SceneObject item);
    public delegate void OnClickItem(SceneObject item, int index);

    /// <summary>In the order on the screen, top or left first.</summary>
    readonly List<Widget> m_itemList = [];

    /// <summary>The cell's width and height; then 1 for a horizontal list, and 1 for a vertical one.</summary>
    Vector4 m_posParam;
    int m_startIndex, m_MaxCount;
    OnItemChange? m_pItemChangeCallBack;
    OnClickItem? m_pOnClickItemCallBack;
    ScrollView m_scrollView = null!;

    /// <summary>Takes the children as its items.</summary>
    public void Init(bool clickItem)
    {
        m_itemList.Clear();
        foreach (var child in Object.Children)
        {
            SetIndex(child, m_itemList.Count);
            m_itemList.Add(child.GetOrAdd<Widget>());
            if (!clickItem)
                continue;
            child.GetOrAdd<HitBox>();
            child.On.Click = OnClickListItem;
        }
    }

    /// <summary>The items show the first entries again. They keep their places: the caller repositions the grid and resets the scroll view.</summary>
    public void UpdateListItem(int count)
    {
        (m_startIndex, m_MaxCount) = (0, count);
        for (var i = 0; i < m_itemList.Count; i++)
        {
            SetIndex(m_itemList[i].Object, i);
            m_itemList[i].Object.Active = i < count;
        }
    }

    public List<Widget> GetItemList() => m_itemList;
    public List<T?> GetItemList<T>() where T : Component => m_itemList.ConvertAll(item => item.Object.Get<T>());
    public List<T?> GetItemListInChildren<T>() where T : Component => m_itemList.ConvertAll(item => item.Object.GetBelow<T>());

    /// <param name="onClickItem">Null keeps the one that is set.</param>
    public void SetDelegate(OnItemChange? onItemChange, OnClickItem? onClickItem)
    {
        m_pItemChangeCallBack = onItemChange;
        m_pOnClickItemCallBack = onClickItem ?? m_pOnClickItemCallBack;
    }

    public void OnItemChangeMsg(SceneObject item) => m_pItemChangeCallBack?.Invoke(item);
    public void OnClickListItem(SceneObject item) => m_pOnClickItemCallBack?.Invoke(item, IndexOf(item));

    protected override void OnCreated()
    {
        m_scrollView = Object.Parent!.Need<ScrollView>();
        var grid = Object.Need<Grid>();
        m_posParam = new(grid.CellWidth, grid.CellHeight, grid.Downwards ? 0 : 1, grid.Downwards ? 1 : 0);
    }

    /// <summary>At most one item moves in a frame.</summary>
    protected override void OnLateFrame()
    {
        if (m_itemList.Count < 2)
            return;
        var isNearFront = m_itemList[0].Visible;
        if (isNearFront == m_itemList[^1].Visible)
            return;
        var (anchor, moving) = isNearFront ? (m_itemList[0], m_itemList[^1]) : (m_itemList[^1], m_itemList[0]);
        var index = IndexOf(anchor.Object);
        // Only the ends of the data are ends to spring back from.
        m_scrollView.StaysInside = index <= m_startIndex || index >= m_MaxCount - 1;
        if (m_scrollView.StaysInside)
            return;
        var towardsFront = new Vector3(-m_posParam.X * m_posParam.Z, m_posParam.Y * m_posParam.W, 0);
        moving.Object.LocalPosition = anchor.Object.LocalPosition + (isNearFront ? towardsFront : -towardsFront);
        m_itemList.Remove(moving);
        m_itemList.Insert(isNearFront ? 0 : m_itemList.Count, moving);
        SetIndex(moving.Object, IndexOf(moving.Object) > index ? index - 1 : index + 1);
        OnItemChangeMsg(moving.Object);
    }

    static int IndexOf(SceneObject item) => int.Parse(item.Name, CultureInfo.InvariantCulture);
    static void SetIndex(SceneObject item, int index) => item.Name = index.ToString(CultureInfo.InvariantCulture);
}
