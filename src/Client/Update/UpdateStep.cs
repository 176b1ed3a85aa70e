namespace Courtlark.Client;

public enum UpdateStepType
{
    CheckAppDataInfo,
    CheckAppResVersionInfo,
    CheckVersionInfo,
    UpdateVersionFinish,
    ChangeVersionLabel,
    DownLoad,
    ShowTipsMessage,
    ChangeProgressBarStae,
    CheckNetState,
    BundleInitError,
    LoadStartUpScene,
    NetworkRestricted,
}

/// <summary>Something that the update screen is to do on the main thread.</summary>
/// <param name="Parameter">A resource version, a <see cref="TipsMessage"/>, or nothing.</param>
public sealed record UpdateStep(UpdateStepType Step, object? Parameter);
