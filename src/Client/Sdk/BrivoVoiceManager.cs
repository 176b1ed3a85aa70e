namespace Courtlark.Client;

/// <summary>The voice chat.</summary>
public static class BrivoVoiceManager
{
    /// <summary>Who speaks and who is muted has changed.</summary>
    public static Action? OnSyncCloudVoiceStateData;
}
