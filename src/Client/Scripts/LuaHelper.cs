namespace Courtlark.Client;

/// <summary>What the scripts ask of the client.</summary>
public static partial class LuaHelper
{
    public static bool isOpenGameSir;
    public static bool isHadInitGameSir;
    public static Bundle? protoBundle;

    public static void ReleaseBundle() { }
}
