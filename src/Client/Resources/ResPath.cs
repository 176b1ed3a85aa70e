namespace Courtlark.Client;

/// <summary>Where resources lie on this device: the roots of their folders, and the names of folders and bundles below them.</summary>
public static class ResPath
{
    public const string CHECKVERSIONADDRESS = ServerAddressGetter.LOCAL + "/resourcelist.php";
    public const string APKVERSIONXML = "Config/ApkVersion";
    public const string CHECKVERSION_ASSETNAME = "Version.xml";
    public const string RESPATHXML = "ResourcesXML/ResourcesList.xml";
    public const string ANDROIDPATH = "Android/", IPHONEPATH = "Iphone/", OTHERPATH = "Editor/";

    public const string DIR_ATLAS = "Atlas/", DIR_SOUND = "Audio/", DIR_ALONERES = "AloneRes/", DIR_EFFECT = "Effect/", DIR_IMAGE = "Texture/";
    public const string DIR_ROLE = "Player/", DIR_VIEW = "Prefab/", DIR_CONFIG = "Config/", DIR_LUA = "Lua/", DIR_PROTO = "Proto/";
    public const string DIR_LOACAL_VERSIONXML = "Version/";

    public const string DLLPATH = "/sdcard/Android/data/com.quorvane.courtlark/files/";
    public const string APKPATH = DLLPATH + "Courtlark.apk";

    public const string PREFIX_VIEW = "prefab_", PREFIX_SOUND = "audio_", PREFIX_ATLAS = "atlas_", PREFIX_ROLE = "player_", PREFIX_CONFIG = "config_";
    public const string PREFIX_ALONERES = "aloneres_", PREFIX_IMAGE = "texture_", PREFIX_EFFECT = "effect_", PREFIX_FONT = "font_";
    public const string PREFIX_LUA = "lua_", PREFIX_PROTO = "proto_";
    public const string FILESUFFIX = ".assetbundle";

    public static string RLOCALPATH => $"{App.DataFolder}/{OTHERPATH}";
    public static string WLOCALPATH => RLOCALPATH;
    public static string WPRELOCALPATH => Path.Combine(AppContext.BaseDirectory, OTHERPATH);
    public static string PersistentDataPath => $"{App.DataFolder}/{ANDROIDPATH}";
}
