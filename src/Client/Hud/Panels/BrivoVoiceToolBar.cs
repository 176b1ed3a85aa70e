namespace Courtlark.Client;

/// <summary>The microphone and the speaker of the team's voice chat during a match. Turning the microphone on turns the speaker on, too.</summary>
public sealed class BrivoVoiceToolBar : Component
{
    public enum TipState
    {
        TIP_STATE_NONE,
        TIP_STATE_SHOW,
        TIP_STATE_FINISH,
    }

    /// <summary>How far a gamepad's stick has to lean to switch one of them.</summary>
    const float FAR_OUT = 0.9f;

    /// <summary>Seconds from the game's own hint to the system's permission dialog.</summary>
    const float PERMISSION_DELAY = 0.5f;
    const int PERMISSION_CODE = 3;

    /// <summary>A permission request is pending, and the seconds until it is made.</summary>
    bool startTime;
    float times;
    SceneObject? _speakerTip;
    TipState tipState;
    bool _micEnable, _speakerEnable;

    /// <summary>Whether the stick is held to the left, and to the right.</summary>
    bool heldLeft, heldRight;

    public bool micEable
    {
        get => _micEnable;
        set
        {
            if (value)
                speakerEable = true;
            _micEnable = value;
            ToggleMic(value);
        }
    }

    public bool speakerEable
    {
        get => _speakerEnable;
        set
        {
            if (value)
                _speakerTip?.Active = false;
            _speakerEnable = value;
            ToggleSpeaker(value);
            if (value)
                return;
            _micEnable = false;
            ToggleMic(false);
        }
    }

    protected override void OnCreated()
    {
        _speakerTip = Object.Find("SpeakerTip");
        _speakerTip?.Active = false;
        Object.Need("Mic").On.Click = _ => OnMicButtonClicked();
        Object.Need("Speaker").On.Click = _ => OnSpeakerButtonClicked();
    }

    protected override void OnEnabled()
    {
        micEable = true;
        tipState = TipState.TIP_STATE_FINISH;
        QBGamepadManager.OnButtonChanged += OnButtonChanged;
    }

    protected override void OnDisabled() => QBGamepadManager.OnButtonChanged -= OnButtonChanged;

    public void ToggleMic(bool on)
    {
        BrivoVoiceManager.MicEnable = on;
        ShowIcon("Mic", on);
    }

    public void ToggleSpeaker(bool on)
    {
        BrivoVoiceManager.SpeakerEnable = on;
        ShowIcon("Speaker", on);
    }

    void ShowIcon(string button, bool on)
    {
        Object.Need($"{button}/Icon").Active = on;
        Object.Need($"{button}/Icon2").Active = !on;
    }

    public void OnMicButtonClicked()
    {
        micEable = !micEable;
        if (!micEable || LuaHelper.isOpenMic)
            return;
        CommonFunction.ShowPermissionTip(CommonFunction.GetConstString("PERMISSION_MIC_DESC"), "麦克风权限提示");
        (startTime, times) = (true, PERMISSION_DELAY);
    }

    public void OnSpeakerButtonClicked() => speakerEable = !speakerEable;

    public void OnButtonChanged(QBGamepadManager.KeyCode code, bool pressed)
    {
        if (code == QBGamepadManager.KeyCode.DPAD_RIGHT)
            speakerEable = !speakerEable;
        else if (code == QBGamepadManager.KeyCode.DPAD_LEFT)
            micEable = !micEable;
    }

    protected override void OnFrame()
    {
        var lean = GameSystem.Instance.mEngineFramework is { GameSirEnable: true } ? GameSir.GetAxis("L3D_X") : 0;
        if (lean < -FAR_OUT && !heldLeft)
            micEable = !micEable;
        if (lean > FAR_OUT && !heldRight)
            speakerEable = !speakerEable;
        (heldLeft, heldRight) = (lean < -FAR_OUT, lean > FAR_OUT);
        if (!startTime || (times -= Clock.Delta) > 0)
            return;
        SDKStaticManager.RequestPermission(DevicePermission.Microphone.Name, CommonFunction.GetConstString("PERMISSION_MIC_RATIONALE"), PERMISSION_CODE);
        startTime = false;
    }

    /// <summary>Called as the match clock runs: tells a player once that his speaker is off.</summary>
    public void FreshPassTime(float seconds)
    {
        if (!Object.ActiveInScene || tipState != TipState.TIP_STATE_NONE || _speakerEnable)
            return;
        tipState = TipState.TIP_STATE_SHOW;
        Run(ShowTip());
    }

    IEnumerator<Wait> ShowTip()
    {
        _speakerTip?.Active = true;
        if (_speakerTip != null)
            yield return Wait.Seconds(GameSystem.Instance.CommonConfig.GetUInt("talkingtipdelay"));
        _speakerTip?.Active = false;
        tipState = TipState.TIP_STATE_FINISH;
    }
}
