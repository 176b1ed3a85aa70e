using static vesk.proto.msg.AppointmentOperationType;

namespace Courtlark.Client;

/// <summary>During a match, the button and the box for requests to play the next one together. A request stays until the server confirms its answer.</summary>
public sealed class UIAppointment : Component
{
    /// <summary>The acceptance states on the wire.</summary>
    const uint REFUSES = 0, ACCEPTS = 1;

    static readonly Vector3 textAlone = new(-6, -3.66f, 0), textAboveButtons = new(-6, 18.29f, 0);

    SceneObject appointBox = null!, buttonOK = null!, buttonNO = null!, goBan = null!, goCountBg = null!;
    Label appointText = null!, appointCount = null!;

    /// <summary>On while the player takes no requests.</summary>
    Toggle appointSwitch = null!;

    public bool canAppoint { get; private set; } = true;

    static Queue<AppointMsgData> Requests => AppointMsgHandle.Instance.appointorQueue;

    /// <summary>The callbacks stay in the singleton after the display has been destroyed.</summary>
    bool IsGone => this == null;

    protected override void OnCreated()
    {
        appointBox = Object.Need("AppointBox");
        appointText = appointBox.Need<Label>("Text1");
        appointSwitch = appointBox.Need<Toggle>("Open");
        appointSwitch.On = false;
        appointSwitch.Object.On.Click = OnToggle;
        buttonOK = Answering("ButtonOK", AOT_ACCEPT_APPOINTMENT, "touch appoint ok btn!");
        buttonNO = Answering("ButtonNO", AOT_REFURE_APPOINTMENT, "touch appoint no btn!");

        var appointBtn = Object.Need("AppointBtn");
        appointBtn.On.Click = ToggleBox;
        goBan = appointBtn.Need("banIcon");
        goCountBg = appointBtn.Need("countSpr");
        appointCount = appointBtn.Need<Label>("countSpr/count");
        goBan.Active = goCountBg.Active = false;
        appointCount.Object.Active = true;
        appointCount.Text = "";

        var handle = AppointMsgHandle.Instance;
        (handle.onMatchUiMsgResq, handle.onAppointedOver, handle.onAppointedBan) = (AppointBtnHandler, OnCloseAppointBox, OnAppointedBan);
    }

    SceneObject Answering(string name, AppointmentOperationType answer, string logLine)
    {
        var button = appointBox.Need(name);
        button.On.Click = _ =>
        {
            Log.Info(logLine);
            AppointBtnMSg(answer);
        };
        return button;
    }

    protected override void OnStarted()
    {
        if (Requests.Count == 0)
            return;
        ShowCount();
        goBan.Active = false;
    }

    public void CloseDlg() => appointBox.Active = false;

    void ToggleBox(SceneObject go)
    {
        appointBox.Active = !appointBox.Active;
        if (appointBox.Active)
            ShowOldestRequest();
    }

    void ShowOldestRequest()
    {
        buttonOK.Active = buttonNO.Active = Requests.TryPeek(out var request);
        appointText.Object.LocalPosition = request == null ? textAlone : textAboveButtons;
        appointText.Text = request == null ? CommonFunction.GetConstString("STR_Text_BookingTeam1")
            : AppointMsgHandle.Format("STR_APPOINT_POP_TIPS", request.userInfo?.name, AppointMsgHandle.Instance.GetLeagueText(request.leagueType));
    }

    void ShowCount()
    {
        goCountBg.Active = Requests.Count > 0;
        appointCount.Text = Requests.Count > 0 ? $"{Requests.Count}" : "";
    }

    void AppointBtnHandler()
    {
        if (IsGone)
            return;
        ShowCount();
        ShowOldestRequest();
    }

    void OnCloseAppointBox(AppointMsgData? request, bool accepted)
    {
        if (IsGone)
            return;
        Log.Info("关闭一个预约对话");
        if (Requests.Count == 0)
            CloseDlg();
        ShowOldestRequest();
        ShowCount();
        if (request != null)
            CommonFunction.ShowPopupMsg(AppointMsgHandle.Format(accepted ? "APPOINTER_ACCEPT_TIPS" : "APPOINTER_REPULSE_TIPS", request.userInfo?.name));
    }

    void OnAppointedBan(uint state)
    {
        if (IsGone)
            return;
        appointSwitch.On = state == REFUSES;
        canAppoint = !appointSwitch.On;
        goBan.Active = !canAppoint;
        goCountBg.Active = Requests.Count > 0;
    }

    void OnToggle(SceneObject go) => AppointToggleMSG(appointSwitch.On ? REFUSES : ACCEPTS);

    static void AppointToggleMSG(uint state) => Send(new() { type = AOT_SET_APPOINTMENT, state = state });

    static void AppointBtnMSg(AppointmentOperationType type)
    {
        if (Requests.TryPeek(out var request))
            Send(new() { type = type, user_info = new() { acc_id = request.userInfo?.acc_id ?? "" } });
    }

    static void Send(AppointmentOperationReq request) =>
        GameSystem.Instance.mNetworkManager?.m_platConn?.SendPack(0, request, MsgID.AppointmentOperationReqID);
}
