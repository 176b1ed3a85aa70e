namespace Courtlark.Client;

/// <summary>An endless ticker: a row of panels scrolls to the left, and the first goes behind the last once that has come in.</summary>
public sealed class basketballLabel_sender : Component
{
    const int _num = 4;
    const float PANEL_WIDTH = 584, ARRIVED_X = 10;

    readonly SceneObject[] _items = new SceneObject[_num];

    /// <summary>The panel to move next.</summary>
    int _curIndex;

    protected override void OnStarted()
    {
        for (var i = 0; i < _num; i++)
        {
            _items[i] = UIManager.Instance!.CreateUI("basketballLabel_subItem", Object)!;
            _items[i].Need<basketballLabel_subItem>().setPosition(PANEL_WIDTH * i, 0);
        }
    }

    protected override void OnFrame()
    {
        var last = _items[(_curIndex + _num - 1) % _num].LocalPosition;
        if (last.X >= ARRIVED_X)
            return;
        _items[_curIndex].LocalPosition = last + new Vector3(PANEL_WIDTH, 0, 0);
        _curIndex = (_curIndex + 1) % _num;
    }
}
