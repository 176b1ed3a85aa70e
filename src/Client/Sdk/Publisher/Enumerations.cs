namespace Tovik;

// The choices that calls of the publisher's services take. The numbers are the native side's.

public enum ePlatform
{
    ePlatform_None = 0,
    ePlatform_Tolo = 1,
    ePlatform_Pim = 2,
    ePlatform_PassLogin = 3,
    ePlatform_PimHall = 4,
    ePlatform_Guest = 5,
    ePlatform_Auto = 6,
    ePlatform_Apple = 7,
}

public enum eToloScene
{
    ToloScene_Session = 0,
    ToloScene_Timeline = 1,
}

public enum ePimScene
{
    PimScene_None = 0,
    PimScene_Zone = 1,
    PimScene_Session = 2,
}

public enum eADType
{
    Type_Pause = 1,
    Type_Stop = 2,
}

public enum eApiName
{
    eApiName_RNSendToPimWithPhoto = 0,
    eApiName_RNJoinPimGroup = 1,
    eApiName_RNAddGameFriendToPim = 2,
    eApiName_RNBindPimGroup = 3,
}

public enum eTOVIK_SCREENDIR
{
    eTOVIK_SCREENDIR_SENSOR = 0,
    eTOVIK_SCREENDIR_PORTRAIT = 1,
    eTOVIK_SCREENDIR_LANDSCAPE = 2,
}

public enum PimVersion
{
    kPimUninstall = 0,
    kPimVersion3_0 = 1,
    kPimVersion4_0 = 2,
    kPimVersion4_2_1 = 3,
    kPimVersion4_5 = 4,
    kPimVersion4_6 = 5,
    kPimVersion4_7 = 6,
}

public enum eCrashLogLevel
{
    eCrashLogLevel_S = 0,
    eCrashLogLevel_E = 1,
    eCrashLogLevel_W = 2,
    eCrashLogLevel_I = 3,
    eCrashLogLevel_D = 4,
    eCrashLogLevel_V = 5,
}

public enum eIDType
{
    eIDType_IDCards = 0,
    eIDType_HKMacaoPass = 1,
    eIDType_HKMacaoTaiwanID = 2,
    eIDType_Passport = 3,
    eIDType_PoliceCertificate = 4,
}
