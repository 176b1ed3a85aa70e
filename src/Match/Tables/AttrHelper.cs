namespace Courtlark.Match;

/// <summary>Turns a role of an account into the numbers that the match plays with.</summary>
public static partial class AttrHelper
{
    /// <summary>The role's attributes and fighting capacity; talents count in a match only.</summary>
    public static AttrData GetRoleAttrs(RoleInfoCore roleInfo, MatchPartnerCheerTeamInfo? cheerTeamInfo, BadgeBook? book,
        VocationList? drill, uint titleId, uint limitRoleId, bool isOnMatch) => new();

    /// <summary>The role's value of one attribute as its table has it.</summary>
    public static uint GetAttrValue(RoleInfoCore roleInfo, uint attrID) => 0;

    /// <summary>The role's hedge levels by attribute id, without talents and season points. A flag of 1 counts its skills.</summary>
    public static OrderedDictionary<uint, uint> GetHedgingsLevel(RoleInfoCore roleInfo, MatchPartnerCheerTeamInfo? cheerTeamInfo,
        BadgeBook? book, VocationList? drill, uint titleId, uint flag, vesk.proto.msg.core.RoleHall? roleHall = null) => [];

    /// <summary>The skill that the season gives to the role's position, 0 for none.</summary>
    public static uint GetSeasonAddEnableSkill(RoleInfoCore roleInfo) => 0;

    public static void SendFightPowerChange()
    {
    }
}
