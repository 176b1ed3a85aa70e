/*
 * Names the numbers that the services' results carry in their flag. Zero is success. The negative
 * values are general or about location, 1000 to 1011 belong to Pim, 2000 to 2013 to Tolo, those
 * from 3001 to the sign-in and account, and those from 4001 to guests. They are plain int
 * constants, so code compares them directly with ret.flag.
 */
namespace Tovik;

/// <summary>The outcome in every result of the publisher's services.</summary>
public static class eFlag
{
    public const int eFlag_Succ = 0;
    public const int eFlag_Error = -1;
    public const int eFlag_Local_Invalid = -2;
    public const int eFlag_NotInWhiteList = -3;
    /// <summary>
    /// For SDKLBSManager this is a failure like any other: it tests only for success and does not
    /// look at the reason.
    /// </summary>
    public const int eFlag_LbsNeedOpenLocationService = -4;
    /// <summary>
    /// SDKInternalErrorCode also uses -5, for a missing Pim. The two sets of numbers are separate
    /// and must not be mixed.
    /// </summary>
    public const int eFlag_LbsLocateFail = -5;
    public const int eFlag_InvalidOnGuest = -7;
    public const int eFlag_Pim_NoAcessToken = 1000;
    public const int eFlag_Pim_UserCancel = 1001;
    public const int eFlag_Pim_LoginFail = 1002;
    public const int eFlag_Pim_NetworkErr = 1003;
    public const int eFlag_Pim_NotInstall = 1004;
    public const int eFlag_Pim_NotSupportApi = 1005;
    public const int eFlag_Pim_AccessTokenExpired = 1006;
    public const int eFlag_Pim_PayTokenExpired = 1007;
    public const int eFlag_Pim_UnRegistered = 1008;
    public const int eFlag_Pim_MessageTypeErr = 1009;
    public const int eFlag_Pim_MessageContentEmpty = 1010;
    public const int eFlag_Pim_MessageContentErr = 1011;
    public const int eFlag_Tolo_NotInstall = 2000;
    public const int eFlag_Tolo_NotSupportApi = 2001;
    public const int eFlag_Tolo_UserCancel = 2002;
    public const int eFlag_Tolo_UserDeny = 2003;
    public const int eFlag_Tolo_LoginFail = 2004;
    /// <summary>
    /// Reports a success but is not 0, so a test against eFlag_Succ alone does not match it.
    /// </summary>
    public const int eFlag_Tolo_RefreshTokenSucc = 2005;
    public const int eFlag_Tolo_RefreshTokenFail = 2006;
    public const int eFlag_Tolo_AccessTokenExpired = 2007;
    public const int eFlag_Tolo_RefreshTokenExpired = 2008;
    public const int eFlag_Tolo_Group_HasNoAuthority = 2009;
    public const int eFlag_Tolo_Group_ParameterError = 2010;
    public const int eFlag_Tolo_Group_HadExist = 2011;
    public const int eFlag_Tolo_Group_AmountBeyond = 2012;
    public const int eFlag_Tolo_Group_IDNotExist = 2013;
    public const int eFlag_NeedLogin = 3001;
    public const int eFlag_UrlLogin = 3002;
    public const int eFlag_NeedSelectAccount = 3003;
    public const int eFlag_AccountRefresh = 3004;
    public const int eFlag_Need_Realname_Auth = 3005;
    public const int eFlag_Guest_AccessTokenInvalid = 4001;
    public const int eFlag_Guest_LoginFailed = 4002;
    public const int eFlag_Guest_RegisterFailed = 4003;
    public const int eFlag_Checking_Token = 5001;
    public const int eFlag_IOS_BackForground = 32767;
}
