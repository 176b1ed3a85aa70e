namespace Courtlark.Client;

/// <summary>The raw input of a frame: a stick, six buttons, and what fingers do on the screen.</summary>
public sealed class InputManager
{
    /// <summary>Pixels that a finger moves before it drags.</summary>
    public const float MIN_DRAG_PIX_OFFSET = 10;

    public const int PROC_TOUCH_COUNT = 4;

    public interface IListener
    {
        /// <summary>One that clears <paramref name="passThrough"/> keeps the event from those after it.</summary>
        void OnPress(int touchId, Vector2 point, bool down, ref bool passThrough);
        void OnClick(int touchId, Vector2 point, ref bool passThrough);
        void OnDrag(int touchId, Vector2 point, Vector2 delta, ref bool passThrough);
        void OnDragEnd(int touchId);
    }

    struct InputTouchStatus
    {
        public Vector2 Touchbegin;
        public Vector2 Lasttouch;
        public bool IsDown, Dragging;
    }

    /// <summary>At most 1 long when it comes from the stick on the screen.</summary>
    public Vector2 HvDirection { get; set; }
    public UIJoystick? UiJoystick;

    /// <summary>Which buttons are pressed, by whatever means. What the screen shows of it follows.</summary>
    public readonly bool[] CmdBtnClicked = new bool[6];
    readonly List<IListener> mLstListener = [];
    readonly InputTouchStatus[] mArTouchBegin = new InputTouchStatus[PROC_TOUCH_COUNT];

    /// <summary>The buttons of gamepads, as the scripts lay them out.</summary>
    public LuaTable? tabJoyCfg => field ??= LuaScriptMgr.Instance?.GetLuaTable("gtJoycfg");

    readonly GameSirGamepad gameSir = new();
    readonly QBGamepad qb = new();
    readonly NomalGamepad nomal = new();

    /// <summary>The keys that command the player aren't available as hot keys of the match display.</summary>
    public InputManager() => HotKey.IsTaken = key => GameSystem.Instance.mClient?.mCurMatchView is { IsOthersMatch: false } && nomal.Commands(this, key);

    /// <summary>Reads only the first gamepad in use, or else the stick and the buttons on the screen.</summary>
    public void Update(UController? controller)
    {
        if (controller != null)
        {
            Span<bool> before = stackalloc bool[CmdBtnClicked.Length];
            CmdBtnClicked.CopyTo(before);
            if (CheckAndHandleGamesirInput() || CheckAndHandleQBInput() || CheckAndHandleNomalInput())
                controller.ForFingers = false;
            else
                ReadScreen(controller);
            controller.ShowPresses(before, CmdBtnClicked);
        }
        ProcessTouches();
    }

    /// <summary>The button has lost its command: whoever still presses it has to let go first.</summary>
    public void Release(int slot)
    {
        if (!CmdBtnClicked[slot])
            return;
        CmdBtnClicked[slot] = false;
        gameSir.Spend(slot);
        qb.Spend(slot);
        nomal.Spend(slot);
    }

    /// <summary>The first key for a button on the keyboard, or on the gamepad.</summary>
    public Key KeyOf(int slot, bool onPad) => nomal.KeyOf(this, slot, onPad);

    /// <summary>The keys that run: up, left, down, right.</summary>
    public Key[] RunKeys => nomal.RunKeys(this);

    void ReadScreen(UController controller)
    {
        if (UiJoystick is { } stick && stick != null)
            HvDirection = stick.position / stick.radius;
        controller.FetchBtnState(CmdBtnClicked);
        controller.ForFingers |= Input.TouchWasLast && (HvDirection != default || CmdBtnClicked.Contains(true));
    }

    bool CheckAndHandleGamesirInput() => gameSir.Read(this);
    bool CheckAndHandleQBInput() => qb.Read(this);
    bool CheckAndHandleNomalInput() => nomal.Read(this);

    /// <summary>Fingers beyond the fourth are not looked at, nor those after one whose number is too high.</summary>
    void ProcessTouches()
    {
        var count = Math.Min(PROC_TOUCH_COUNT, Input.Touches.Count);
        for (var i = 0; i < count && Input.Touches[i].Finger < count; i++)
            Process(Input.Touches[i], ref mArTouchBegin[Input.Touches[i].Finger]);
    }

    void Process(Touch touch, ref InputTouchStatus status)
    {
        var (finger, point) = (touch.Finger, touch.Position);
        var passThrough = true;
        if (touch.Phase == TouchPhase.Began)
        {
            for (var i = 0; i < mLstListener.Count && passThrough; i++)
                mLstListener[i].OnPress(finger, point, true, ref passThrough);
            status = new() { Touchbegin = point, Lasttouch = point, IsDown = true };
        }
        // It was put down on a window that is gone.
        if (!status.IsDown)
            return;
        if (touch.Phase == TouchPhase.Ended)
            Lift(finger, point, ref status);
        else
            Drag(finger, point, ref status);
    }

    void Lift(int finger, Vector2 point, ref InputTouchStatus status)
    {
        var passThrough = true;
        if (status.Dragging)
            foreach (var listener in mLstListener)
                listener.OnDragEnd(finger);
        else
            for (var i = 0; i < mLstListener.Count && passThrough; i++)
                mLstListener[i].OnClick(finger, point, ref passThrough);
        status = default;
    }

    /// <summary>Once the finger drags, it is reported in every frame, even if it doesn't move.</summary>
    void Drag(int finger, Vector2 point, ref InputTouchStatus status)
    {
        status.Dragging |= Vector2.DistanceSquared(status.Touchbegin, point) > MIN_DRAG_PIX_OFFSET * MIN_DRAG_PIX_OFFSET;
        if (!status.Dragging)
            return;
        var delta = point - status.Lasttouch;
        var passThrough = true;
        for (var i = 0; i < mLstListener.Count && passThrough; i++)
            mLstListener[i].OnDrag(finger, point, delta, ref passThrough);
        status.Lasttouch = point;
    }

    public void Reset()
    {
        HvDirection = default;
        Array.Clear(CmdBtnClicked);
        Array.Clear(mArTouchBegin);
    }

    public void Clear()
    {
        RemoveAllListener();
        UiJoystick = null;
        Reset();
    }

    /// <summary>The hook for vibration on blocks, goals and rim hits; it has no effect.</summary>
    public void SetGamepadShake() { }

    public void AddListener(IListener listener)
    {
        if (!mLstListener.Contains(listener))
            mLstListener.Add(listener);
    }

    public void RemoveListener(IListener listener) => mLstListener.Remove(listener);

    public void RemoveAllListener() => mLstListener.Clear();
}
