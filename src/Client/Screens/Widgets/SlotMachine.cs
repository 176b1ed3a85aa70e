namespace Courtlark.Client;

/// <summary>
/// A one-reel slot machine. Its items run down through the clipping panel "ScrollArea", each on a position tween of its own, and are
/// reused at the top. The object's animator times the spin: its clip, or the owner, calls <see cref="End"/>.
/// </summary>
public sealed class SlotMachine : Component
{
    public delegate void OnCreateItemDelegate(SceneObject item, int index);
    public delegate void OnEndDelegate(SceneObject item);

    [Setting] public SceneObject? itemTemplate;
    [Setting] public int itemCount = 3;

    /// <summary>Seconds from the top of the path to its bottom; may change during a spin.</summary>
    [Setting] public float itemDuration = 1;

    /// <summary>The range of the spin animation's random speed.</summary>
    [Setting] public float minSpeed = 0.5f, maxSpeed = 1.2f;
    public SceneObject? selectedItem;

    /// <summary>Creation index of the item that must win; -1 leaves it to chance.</summary>
    [Setting] public int preselectedItemIndex = -1;
    public SceneObject? preselectedItem;
    public OnCreateItemDelegate? onCreateItem;
    public OnEndDelegate? onEnd;

    /// <summary>The items on the reel, lowest first, and those that wait to come back at the top.</summary>
    readonly Queue<MoveTween> visibleQ = [], invisibleQ = [];
    Tween handleAnim = null!;
    Panel scrollArea = null!;
    MoveTween[] tweeners = [];
    SceneObject lastItem = null!;
    int scrollAreaHeight, itemHeight, visibleItemCount;
    Vector3 nextPosition;
    bool appendOnNextFrame, inAligning, initialized, autoBegin;
    bool isTurning, isForward = true;

    public Action<SceneObject>? onHandleClick
    {
        get => Handle.On.Click;
        set => Handle.On.Click = value;
    }

    SceneObject Handle => Object.Need("Handle");
    int HalfArea => scrollAreaHeight / 2;
    int HalfItem => itemHeight / 2;
    int HalfPath => itemHeight * visibleItemCount / 2;

    public void Begin()
    {
        if (!initialized)
        {
            autoBegin = true;
            return;
        }
        (isTurning, inAligning) = (true, false);
        Turn(forward: true);
        if (Object.Get<StateAnimator>() is { } animator)
            (animator.Enabled, animator.Speed) = (true, float.Lerp(minSpeed, maxSpeed, Random.Shared.NextSingle()));
        selectedItem = null;
        if (!handleAnim.Playing)
            handleAnim.Restart();
        Handle.Get<HitBox>()?.Enabled = false;
    }

    /// <summary>Chooses the winner; the reel runs on, or back, until that item is on the centre line.</summary>
    public void End()
    {
        Object.Get<StateAnimator>()?.Enabled = false;
        if (!isTurning)
            return;
        selectedItem = preselectedItem ?? visibleQ.MinBy(item => Math.Abs(item.Object.LocalPosition.Y))!.Object;
        if (IsJustPastCentre(selectedItem, forward: true))
            Turn(forward: false);
        inAligning = true;
    }

    public void OnHandleClick(SceneObject clicked) => handleAnim.Restart();

    // Sample handlers, for trying a machine out.
    public void OnCreateItem(SceneObject item, int index) => item.Need<Label>("Name").Text = $"Item{index}";
    public void OnEnd(SceneObject item) => Log.Info($"Selected item: {item.Need<Label>("Name").Text}");
    public void OnHandleClickTest(SceneObject clicked) => Begin();

    protected override void OnCreated()
    {
        handleAnim = Handle.Get<Tween>() ?? throw new InvalidOperationException($"{Name}: the slot machine's Handle needs a tween.");
        scrollArea = Object.Need<Panel>("ScrollArea");
        onHandleClick += OnHandleClick;
    }

    protected override void OnStarted()
    {
        var items = Enumerable.Range(0, itemCount).Select(CreateItem).ToList();
        scrollAreaHeight = (int)scrollArea.ClipArea.Height;
        itemHeight = items[0].Need<Widget>().Height;
        visibleItemCount = (int)Math.Ceiling((double)scrollAreaHeight / itemHeight) + 1;
        if (itemCount < visibleItemCount)
        {
            Log.Error($"Visible item count: {visibleItemCount} item count: {itemCount} , enlarge item or shrink scroll area.");
            return;
        }
        tweeners = [.. items.Select(AddTween)];
        var y = (HalfArea - HalfItem) % itemHeight - HalfArea - HalfItem;
        Append(y);
        while (y + HalfItem < HalfArea)
        {
            y += itemHeight;
            Append(y);
        }
        initialized = true;
        if (autoBegin)
            Begin();
    }

    protected override void OnFrame()
    {
        if (appendOnNextFrame && isTurning && invisibleQ.Count > 0)
            Append(nextPosition.Y).Play(isForward);
        appendOnNextFrame = false;
        foreach (var tween in tweeners)
            tween.Seconds = itemDuration;
    }

    protected override void OnLateFrame()
    {
        if (!isTurning)
            return;
        if (lastItem.LocalPosition.Y <= HalfArea - HalfItem)
            (nextPosition, appendOnNextFrame) = (lastItem.LocalPosition + new Vector3(0, itemHeight, 0), true);
        if (inAligning && IsJustPastCentre(selectedItem!, isForward))
            StopOn(selectedItem!);
    }

    SceneObject CreateItem(int index)
    {
        var item = CommonFunction.InstantiateObject(itemTemplate, scrollArea.Object) ?? throw new InvalidOperationException($"{Name} has no itemTemplate.");
        item.Active = false;
        if (index == preselectedItemIndex)
            preselectedItem = item;
        onCreateItem?.Invoke(item, index);
        return item;
    }

    MoveTween AddTween(SceneObject item)
    {
        var tween = item.Add<MoveTween>();
        (tween.From, tween.To, tween.Seconds, tween.Enabled) = (new(0, HalfPath, 0), new(0, -HalfPath, 0), itemDuration, false);
        tween.Finished = () => OnItemTweenFinished(tween);
        invisibleQ.Enqueue(tween);
        return tween;
    }

    MoveTween Append(float y)
    {
        var item = invisibleQ.Dequeue();
        lastItem = item.Object;
        lastItem.Active = true;
        Place(item, y);
        visibleQ.Enqueue(item);
        return item;
    }

    void Place(MoveTween item, float y)
    {
        item.Factor = (HalfPath - y) / (2 * HalfPath);
        item.Object.LocalPosition = new(0, y, 0);
    }

    void Turn(bool forward)
    {
        isForward = forward;
        foreach (var item in visibleQ)
            item.Play(forward);
    }

    void OnItemTweenFinished(MoveTween item)
    {
        // Running back, the topmost item may reach the start of its path. It stays on the reel.
        if (!item.Forward)
            return;
        if (visibleQ.Dequeue() != item)
            Log.Error("It's impossible.");
        (item.Object.Active, item.Enabled) = (false, false);
        invisibleQ.Enqueue(item);
    }

    bool IsJustPastCentre(SceneObject item, bool forward) => item.Active && item.LocalPosition.Y * (forward ? -1 : 1) is > 0 and var past && past < HalfItem;

    /// <summary>Places by count, not by offset: an item that waited at the start of its path has lost its distance.</summary>
    void StopOn(SceneObject winner)
    {
        inAligning = isTurning = false;
        var row = -visibleQ.TakeWhile(item => item.Object != winner).Count();
        foreach (var item in visibleQ)
        {
            Place(item, row++ * itemHeight);
            item.Enabled = false;
        }
        Handle.Get<HitBox>()?.Enabled = true;
        onEnd?.Invoke(winner);
    }
}
