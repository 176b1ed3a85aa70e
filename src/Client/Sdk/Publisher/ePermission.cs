/*
 * Gives each permission one bit of an int, so that a sign-in can ask for several in one number.
 * Join them with the | operator: bits 1 and 2 give 2 + 4 = 6.
 */
namespace Tovik;

/// <summary>Bit flags of what a sign-in asks the platform for.</summary>
public static class ePermission
{
    public const int eOPEN_NONE = 0;
    /// <summary>
    /// The names start at bit 1; bit 0 has none.
    /// </summary>
    public const int eOPEN_PERMISSION_GET_USER_INFO = 1 << 1;
    public const int eOPEN_PERMISSION_GET_SIMPLE_USER_INFO = 1 << 2;
    public const int eOPEN_PERMISSION_ADD_ALBUM = 1 << 3;
    public const int eOPEN_PERMISSION_ADD_IDOL = 1 << 4;
    public const int eOPEN_PERMISSION_ADD_ONE_BLOG = 1 << 5;
    public const int eOPEN_PERMISSION_ADD_PIC_T = 1 << 6;
    public const int eOPEN_PERMISSION_ADD_SHARE = 1 << 7;
    public const int eOPEN_PERMISSION_ADD_TOPIC = 1 << 8;
    public const int eOPEN_PERMISSION_CHECK_PAGE_FANS = 1 << 9;
    public const int eOPEN_PERMISSION_DEL_IDOL = 1 << 10;
    public const int eOPEN_PERMISSION_DEL_T = 1 << 11;
    public const int eOPEN_PERMISSION_GET_FANSLIST = 1 << 12;
    public const int eOPEN_PERMISSION_GET_IDOLLIST = 1 << 13;
    public const int eOPEN_PERMISSION_GET_INFO = 1 << 14;
    public const int eOPEN_PERMISSION_GET_OTHER_INFO = 1 << 15;
    public const int eOPEN_PERMISSION_GET_REPOST_LIST = 1 << 16;
    public const int eOPEN_PERMISSION_LIST_ALBUM = 1 << 17;
    public const int eOPEN_PERMISSION_UPLOAD_PIC = 1 << 18;
    public const int eOPEN_PERMISSION_GET_VIP_INFO = 1 << 19;
    public const int eOPEN_PERMISSION_GET_VIP_RICH_INFO = 1 << 20;
    public const int eOPEN_PERMISSION_GET_INTIMATE_FRIENDS_WEIBO = 1 << 21;
    public const int eOPEN_PERMISSION_MATCH_NICK_TIPS_WEIBO = 1 << 22;
    public const int eOPEN_PERMISSION_GET_APP_FRIENDS = 1 << 23;
    /// <summary>
    /// Sets bits 0 to 23, which is 16777215, one more than all the named permissions together
    /// because of bit 0. A new permission at 1 &lt;&lt; 24 would need a larger shift here.
    /// </summary>
    public const int eOPEN_ALL = (1 << 24) - 1;
}
