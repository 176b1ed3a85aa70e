namespace Courtlark.Client;

/// <summary>Has a number of items made below its object, one a frame.</summary>
public sealed class AsyncItem : Component
{
    /// <summary>Seconds from the last item to <see cref="OnLoadFinish"/>.</summary>
    const float FINISH_DELAY = 0.2f;

    /// <summary>Makes the item of an index under the given parent; what it returns is not used.</summary>
    public Func<int, SceneObject, SceneObject?>? OnCreateItem;
    public Action? OnLoadStart, OnLoadFinish;

    int _itemCount;
    bool _isStart;
    Routine? loading;

    /// <summary>The load begins late in the frame, in place of one that is running.</summary>
    public void SetItemsCounter(int itemCounter) => (_itemCount, _isStart) = (itemCounter, true);

    protected override void OnLateFrame()
    {
        if (!_isStart)
            return;
        _isStart = false;
        OnLoadStart?.Invoke();
        if (!Object.ActiveInScene || OnCreateItem == null)
            return;
        loading?.Stop();
        loading = Run(Load());
    }

    IEnumerator<Wait> Load()
    {
        yield return Wait.Frame;
        for (var i = 0; i < _itemCount && OnCreateItem != null; i++)
        {
            OnCreateItem(i, Object);
            yield return Wait.Frame;
        }
        loading = null;
        yield return Wait.Seconds(FINISH_DELAY);
        OnLoadFinish?.Invoke();
    }
}
