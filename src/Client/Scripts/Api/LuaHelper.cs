namespace Courtlark.Client;

/// <summary>What the scripts ask of the client.</summary>
public static partial class LuaHelper
{
    /// <summary>The schema of the messages, when the build takes its assets from bundles.</summary>
    public static Bundle? protoBundle;

    static readonly LuaDelegationProxy s_brivo_proxy = new(
        action => BrivoVoiceManager.OnSyncCloudVoiceStateData += action, action => BrivoVoiceManager.OnSyncCloudVoiceStateData -= action);

    public static void ClearAllDelegationProxy() => s_brivo_proxy.Clear();
}
