using vesk.proto.msg.core.conv;

namespace Courtlark.Client;

public static partial class GameUtils
{
    /// <summary>A role as the match wants it, with what the account adds: its role hall, and the season's points.</summary>
    public static Core.RoleInfoCore? ConvertRoleInfo(RoleInfo? roleInfo) => null;
}
