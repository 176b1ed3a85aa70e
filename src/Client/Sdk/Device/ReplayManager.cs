namespace Courtlark.Client;

/// <summary>The device's screen recording, as scripts ask for it. This build records nothing.</summary>
public sealed class ReplayManager : Component
{
    public bool bPreview = true;
    public string stepstring = "";
    public int previewCount;

    public static ReplayManager? Instance { get; private set; }

    protected override void OnCreated() => Instance = this;

    public bool StartRecording() => false;

    public bool StopRecording() => false;

    public void recordFinishedHandler(Exception? error) { }

    public void _SaveVedioSuccess() => CommonFunction.ShowPopupMsg(CommonFunction.GetConstString("STR_RECORDING_SUCCESS"));
}
