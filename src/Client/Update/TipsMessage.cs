namespace Courtlark.Client;

/// <summary>What the update screen can ask or tell the player.</summary>
public enum TipsMessage
{
    NONE,
    CheckAppResVersionError,
    VersionUpdateForce,
    VersionUpdateFree,
    VersionStoreFailed,
    VersionUpdateFaildConfigError,
    VersionUpdateFaildNetWorkError,
    VersionUpdateFaildExtractZipError,
    NotWifi,
    AanalysisStreamAssetsInfoFail,
    VersionUpdateFaildCheckCRCError,
    NetworkRestricted,
    DLL_UPDATE,
    FriendsVersionDiffers,
    HostHasGone,
    HostIsSilent,
    OtherWindowHasClosed,
}
