/*
 * Runs the quick messages of the match: fixed buttons, a list of phrases, and a marker for
 * friends' chat. InitMessages sorts the configured messages by ball holder and must come before
 * RefreshMessages, which rebuilds the buttons when the holder or the role changes. Clicks and
 * gamepad presses meet in OnClickMsg, which folds the buttons, opens the phrases, or sends a
 * message and puts the whole set on cooldown. StepMessages counts that cooldown down with the
 * seconds it is given.
 */
namespace Courtlark.Client;

/// <summary>What the player says with a button. Who has the ball decides which messages there are.</summary>
public sealed partial class UIMatch
{
    /// <summary>A button that says something, or opens the list of phrases when it has no message.</summary>
    public sealed class MatchMsgBtn
    {
        static readonly Color cooling = new(0, 1, 1);

        float timeCnt;

        /// <summary>Seconds until it may be used again.</summary>
        uint curCD;

        public MatchMsgBtn(SceneObject inBtn, MatchCustomMsg? inMsg)
        {
            (btn, msg) = (inBtn, inMsg);
            btn.Get<Button>()?.OffColor = cooling;
            // Goes through the setter, so the button and its click sound are switched on as well,
            // whatever state an earlier wrapper left them in.
            valid = true;
        }

        public SceneObject btn { get; }
        public MatchCustomMsg? msg { get; }

        /// <summary>While it is not, the button is tinted, and neither looks pressed nor clicks.</summary>
        public bool valid
        {
            get;
            set
            {
                field = value;
                btn.Get<Button>()?.Enabled = value;
                btn.Get<ClickSound>()?.Enabled = value;
            }
        }

        public void Reset(uint cd)
        {
            valid = false;
            timeCnt = 0;
            curCD = cd;
        }

        public void Update(float seconds)
        {
            // The timer only runs while the button is off. With a cooldown of 3, steps of 1 second
            // give 1, 2, then 3, which is no longer below 3, so the third step frees it; a
            // cooldown of 0 ends at the next step.
            if (valid || (timeCnt += seconds) < curCD)
                return;
            valid = true;
            timeCnt = 0;
        }
    }

    /// <summary>Who has the ball, as the conditions of the messages number it.</summary>
    const uint NOBODY = 1, RIVAL = 2, TEAM_MATE = 3, SELF = 4;

    /// <summary>Where a message is offered.</summary>
    const uint FIRST_BUTTON = 1, SECOND_BUTTON = 2, PHRASE = 3;
    const float TURN = 0.1f;

    /// <summary>By who has the ball: the phrases that the player has chosen, and the messages of the two buttons.</summary>
    readonly Dictionary<uint, List<MatchCustomMsg>> matchedmsgsDictionary = [], matchedmsgsTotalDictionary = [];
    readonly List<MatchMsgBtn> m_matchMsgBtns = [];
    readonly List<SceneObject> btnCustomItemList = [];
    SceneObject goShortMsgFolder = null!, goCustomMsg = null!, phrases = null!, m_btnCustomItem = null!;
    UIAppointment appointUI = null!;
    Grid singleBtnGrid = null!;
    Sprite goMsg1 = null!, goMsg2 = null!;
    readonly bool[] _gamepadButtonState = new bool[2];

    /// <summary>The gamepad's cross moves the player; it presses these buttons only while he has the list of phrases open.</summary>
    List<(HotKey HotKey, Key Direction)> crossKeys = [];
    SceneObject friendMsgTip = null!;
    bool hadShowfriendMsgTipNum;

    /// <summary>The ball situation and the role for which the buttons were last built.</summary>
    uint m_curMatchMsgCond, m_curMatchMsgRoleId;

    /// <summary>Whether the quick-message buttons are unfolded.</summary>
    public bool ShowAll
    {
        get;
        set
        {
            field = value;
            goCustomMsg.Active = value;
            goMsg1.Object.Parent?.Active = value;
            goMsg2.Object.Parent?.Active = value;
            // Folding leaves ShowCustomMsg as it was, so an open list of phrases comes back on
            // unfolding. The expression grid does not: the &= below can hide it but not show it.
            phrases.Active = value && ShowCustomMsg;
            expressionGrid.Object.Active &= value;
            expressionButton.Active = value && bShowExpression;
        }
    } = true;

    /// <summary>Whether the list of phrases is open.</summary>
    public bool ShowCustomMsg
    {
        get;
        set
        {
            field = value;
            phrases.Active = value;
            expressionGrid.Object.Active &= !value;
            foreach (var (hotKey, direction) in crossKeys)
                hotKey.Pad = value ? direction : Key.None;
        }
    }

    void InitMessages()
    {
        for (var holder = NOBODY; holder <= SELF; holder++)
        {
            Fill(matchedmsgsDictionary, holder, AudioManager.Instance.GetMatchMsgs());
            Fill(matchedmsgsTotalDictionary, holder, AudioManager.Instance.GetTotalMatchMsgs());
        }
        var right = Object.Need("NormalUINode/RightButton");
        goShortMsgFolder = right.Need("ButtonArrow");
        appointUI = right.Need<UIAppointment>("Booking/AppointNode");
        singleBtnGrid = right.Need<Grid>("LeftButton/Grid2");
        goCustomMsg = right.Need("LeftButton/ButtonTalk");
        goMsg1 = right.Need<Sprite>("LeftButton/Grid2/ButtonMark/Icon");
        goMsg2 = right.Need<Sprite>("LeftButton/Grid2/ButtonExchange/Icon");
        phrases = right.Need("LeftButton/Grid");
        foreach (var control in (SceneObject[])[goShortMsgFolder, goCustomMsg, goMsg1.Object.Parent!, goMsg2.Object.Parent!])
            control.On.Click = OnClickMsg;
        // Remembers the directions before ShowCustomMsg is set below, because its setter
        // overwrites the Pad of these keys with None.
        crossKeys = [.. from hotKey in right.AllBelow<HotKey>(inactive: true) where hotKey.Pad is >= Key.PadUp and <= Key.PadRight select (hotKey, hotKey.Pad)];
        m_btnCustomItem = phrases.Children[0];
        m_btnCustomItem.Active = false;
        ShowCustomMsg = false;
        // The property's initializer fills only the backing field; this assignment runs the setter
        // and brings the objects into line.
        ShowAll = true;
        friendMsgTip = Object.Need("NormalUINode/TL_Board/MsgTip");
        friendMsgTip.On.Click += OnClickFriendChatMsg;
    }

    /// <summary>
    /// A message with conditions 1 and 4 is filed under both. Without messages the holder gets an
    /// empty list, so BuildMessages can index the table for the four values without a check.
    /// </summary>
    static void Fill(Dictionary<uint, List<MatchCustomMsg>> table, uint holder, List<MatchCustomMsg>? messages) =>
        table[holder] = messages?.FindAll(message => message.conds.Contains(holder)) ?? [];

    void StepMessages(float seconds)
    {
        foreach (var button in m_matchMsgBtns)
            button.Update(seconds);
    }

    void RefreshMessages(UBasketball ball)
    {
        var role = _matchView?.mainRole;
        var holder = HolderOf(ball, role);
        // The stored situation starts at 0, which is no holder value, so the first call always
        // gets in here.
        if (holder != m_curMatchMsgCond || role != null && role.m_id != m_curMatchMsgRoleId)
        {
            if (role != null)
                BuildMessages(holder, role);
            m_curMatchMsgCond = holder;
        }
        goMsg2.Object.Parent?.Active = holder is NOBODY or RIVAL;
    }

    /// <summary>
    /// The order of the tests matters: the role is on its own team, so SELF must be tested before
    /// TEAM_MATE. A ball that is not in use counts as NOBODY's even if it has an owner.
    /// </summary>
    static uint HolderOf(UBasketball ball, Player? role) =>
        ball.m_ballState != BallState.eUseBall || ball.m_owner is not { } holder ? NOBODY
        : holder == role ? SELF
        : holder.m_team == role?.m_team ? TEAM_MATE
        : RIVAL;

    void BuildMessages(uint holder, Player role)
    {
        m_matchMsgBtns.Clear();
        m_curMatchMsgRoleId = role.m_id;
        if (GameSystem.Instance.RoleBaseConfigData2.GetConfigData(role.m_roleInfo.id) == null)
            Log.Error($"Unable to find role base: {role.m_roleInfo.id}");
        // A null message marks the button that opens the phrases. It is in the list like the
        // others, so a cooldown blocks it too.
        m_matchMsgBtns.Add(new(goCustomMsg, null));
        goMsg1.Object.Parent!.Active = Offer(goMsg1, matchedmsgsTotalDictionary[holder].Find(message => message.menu_type == FIRST_BUTTON));
        // The result is not needed, as RefreshMessages sets this button's visibility from the
        // holder right after.
        Offer(goMsg2, matchedmsgsTotalDictionary[holder].Find(message => message.menu_type == SECOND_BUTTON));
        var offered = matchedmsgsDictionary[holder].FindAll(message => message.menu_type == PHRASE);
        // With 5 copies and 3 phrases no copy is made, places 0 to 2 are filled, and 3 and 4 are
        // hidden.
        while (btnCustomItemList.Count < offered.Count)
            btnCustomItemList.Add(m_btnCustomItem.Copy(phrases));
        for (var i = 0; i < btnCustomItemList.Count; i++)
        {
            var item = btnCustomItemList[i];
            item.Active = i < offered.Count;
            if (!item.Active)
                continue;
            item.On.Click = OnClickMsg;
            item.Get<HotKey>()?.TakePlace(i);
            item.GetBelow<Label>(inactive: true)?.Text = offered[i].desc;
            m_matchMsgBtns.Add(new(item, offered[i]));
        }
        phrases.Get<Grid>()?.Reposition();
    }

    /// <summary>The description of a fixed button's message is the name of its picture.</summary>
    bool Offer(Sprite icon, MatchCustomMsg? message)
    {
        // Without a wrapper in the list, OnClickMsg finds nothing for this button and ignores the
        // press.
        if (message == null)
            return false;
        icon.Image = message.desc;
        m_matchMsgBtns.Add(new(icon.Object.Parent!, message));
        return true;
    }

    public void OnClickMsg(SceneObject go)
    {
        appointUI.CloseDlg();
        if (go == goShortMsgFolder)
        {
            ShowAll = !ShowAll;
            TurnTween.Start(go, TURN, new(0, 0, ShowAll ? 0 : 180)).Ease = Ease.Out;
            return;
        }
        // A button that is missing from the list or still cooling does nothing. Gamepad presses
        // come through here too, so they keep the same cooldown.
        if (m_matchMsgBtns.Find(button => button.btn == go) is not { valid: true } clicked)
            return;
        if (clicked.msg is not { } message)
        {
            ShowCustomMsg = !ShowCustomMsg;
            return;
        }
        // One message silences the whole set for its own cooldown, so the player cannot go on
        // talking with another button.
        foreach (var button in m_matchMsgBtns)
            button.Reset(message.cd);
        ShowCustomMsg = false;
        if (_matchView?.mainRole is { } role)
            GameMsgSender.SendGameShortMsg(role, message.id, (uint)message.recvType);
    }

    /// <summary>
    /// Subscribed only while enabled; the two must stay a pair, or presses would reach a disabled
    /// screen or arrive twice.
    /// </summary>
    protected override void OnEnabled() => QBGamepadManager.OnButtonChanged += OnGamepadButton;
    protected override void OnDisabled() => QBGamepadManager.OnButtonChanged -= OnGamepadButton;

    void OnGamepadButton(QBGamepadManager.KeyCode button, bool pressed)
    {
        switch (button)
        {
            case QBGamepadManager.KeyCode.DPAD_DOWN:
                OnClickMsg(goMsg1.Object.Parent!);
                break;
            case QBGamepadManager.KeyCode.DPAD_UP:
                OnClickMsg(goMsg2.Object.Parent!);
                break;
            case QBGamepadManager.KeyCode.BTN_LB:
                ToggleShowStatisticsBoard(Object);
                break;
        }
    }

    /// <summary>A GameSir gamepad is polled each frame; a held button counts once.</summary>
    void ReadGamepad()
    {
        // While this is false the states are written as false, so a button already held when the
        // gamepad is enabled counts as a new press.
        var connected = GameSystem.Instance.mEngineFramework is { GameSirEnable: true };
        if (WasPressed(0, "L1"))
            ToggleShowStatisticsBoard(Object);
        if (WasPressed(1, "R1"))
            OnClickMsg(goMsg1.Object.Parent!);

        bool WasPressed(int place, string button)
        {
            // The old state must be read before it is overwritten. Held over three frames, a
            // button gives true, false, false.
            var before = _gamepadButtonState[place];
            _gamepadButtonState[place] = connected && GameSir.IsHeld(button);
            return !before && _gamepadButtonState[place];
        }
    }

    public void InitFriendChatMsg()
    {
        friendMsgTip.Active = false;
        hadShowfriendMsgTipNum = false;
        MainPlayer.Instance.OnFriendChatMsgNumChange += OnFriendChatMsgNumChange;
    }

    /// <summary>Dismisses the marker for the rest of the match.</summary>
    public void OnClickFriendChatMsg(SceneObject go)
    {
        hadShowfriendMsgTipNum = true;
        friendMsgTip.Active = false;
    }

    public void OnFriendChatMsgNumChange(int num)
    {
        // Once the player has clicked the marker away, later counts are ignored until
        // InitFriendChatMsg clears the flag.
        if (hadShowfriendMsgTipNum)
            return;
        friendMsgTip.Active = num > 0;
        friendMsgTip.Get<Label>("Tip/count")?.Text = $"{num}";
    }
}
