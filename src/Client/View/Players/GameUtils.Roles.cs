using vesk.proto.msg.core.conv;

namespace Courtlark.Client;

/// <summary>What players are called, and their roles as the match wants them.</summary>
public static partial class GameUtils
{
    /// <summary>In an online match people go by their own names, so that friends find each other; everybody else by the character's.</summary>
    public static string ShownName(this Player player) =>
        CommonFunction.PlayerName(player.IsPerson() && player.accountInfo is { name.Length: > 0 } account ? account.name : player.m_name);

    public static bool IsPerson(this Player player) => player is { isNPC: false, match.m_config.isPVP: true };

    /// <summary>Party games count baskets in their own ways: whoever is alone has the points of his side.</summary>
    public static int Points(this Player player) =>
        player.m_team.GetMemberCount() == 1 ? player.match.GetSideScore(player.m_team.m_side) : (int)player.mStatistics.total_score;

    /// <summary>A role as the match wants it, with what the account adds: its role hall, and the season's points.</summary>
    public static Core.RoleInfoCore? ConvertRoleInfo(RoleInfo? roleInfo)
    {
        if (roleInfo == null)
        {
            Log.Error("ConvertRoleInfo: The input roleInfo is null.");
            return null;
        }
        var core = new RoleInfoCore
        {
            acc_id = roleInfo.acc_id,
            id = roleInfo.id,
            index = roleInfo.index,
            is_show_fashion = roleInfo.is_show_fashion,
            badge_book_id = roleInfo.badge_book_id,
            grade = roleInfo.grade,
            level = roleInfo.level,
            image = roleInfo.image,
        };
        core.skill_slot_info.AddRange(roleInfo.skill_slot_info);
        core.fashion_slot_info.AddRange(roleInfo.fashion_slot_info);
        core.goal_show_slot_info.AddRange(roleInfo.goal_show_slot_info);

        var account = MainPlayer.Instance;
        var position = (uint)(GameSystem.Instance.RoleBaseConfigData2.GetConfigData(roleInfo.id)?.position ?? 0);
        if (account.roleHall?.FindLast(hall => hall.position == position) is { } hall)
        {
            core.role_hall = hall;
            core.new_role_hall = GetLineUp(hall);
        }
        foreach (var attribute in account.SeasonAddPointsInfo?.attrs ?? [])
        {
            Log.Info($"球员id:{roleInfo.id}，当前赛季加点增加属性  ,职业id：{position}，职业id：{attribute.career_id}");
            core.competition_attrs.Add(attribute);
        }
        return Converter.ToCore(core);
    }

    /// <summary>An empty place stays; a role that the account doesn't own is left out.</summary>
    static RaceRoleHall GetLineUp(RoleHall hall)
    {
        var lineUp = new RaceRoleHall { position = hall.position };
        foreach (var id in hall.id)
            if (id == 0)
                lineUp.role_halls.Add(new());
            else if (MainPlayer.Instance.GetRole(id) is { } role)
                lineUp.role_halls.Add(new() { role_id = id, role_grade = role.RoleInfo.grade });
        return lineUp;
    }
}
