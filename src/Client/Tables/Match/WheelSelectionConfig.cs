namespace Courtlark.Client;

/// <summary>A row of WheelSelection: the turns and times of a league.</summary>
public sealed class WheelSelectionData
{
    public LeagueType LeagueType;
    public uint NewEnter;
    public uint Level;
    public uint Grade;
    public uint RoleNum;
    public uint ExperienceCard;
    public uint LimitRole;

    /// <summary>Pairs of numbers, one after the other.</summary>
    public List<uint> WheelType = [];
    public uint SelectTime;
    public uint TeamExchage;
    public uint TeamExchangeTime;
    public uint TeamExchangeTipTime;
    public uint WaitEnterGameTime;
    public uint BothSelect;
    public uint TeamSelect;
    public uint BeforeWheelCD;
}

/// <summary>How the players of a match take turns at choosing their roles before it, by league.</summary>
public sealed class WheelSelectionConfig : ConfigBase
{
    public OrderedDictionary<LeagueType, WheelSelectionData> wheelSelectionDatas = [];

    public WheelSelectionConfig() => RegisterTable("WheelSelection", Read, TableOptions.MayBeEmpty);

    void Read(TableRow row)
    {
        var wheel = new WheelSelectionData
        {
            LeagueType = (LeagueType)row.Strict.UInt("league_type"),
            NewEnter = row.Strict.UInt("new_enter"),
            Level = row.Strict.UInt("level"),
            Grade = row.Strict.UInt("grade"),
            RoleNum = row.Strict.UInt("role_num"),
            ExperienceCard = row.Strict.UInt("experience_card"),
            LimitRole = row.Strict.UInt("limit_role"),
            SelectTime = row.Strict.UInt("selec_time"),
            TeamExchage = row.Strict.UInt("team_exchage"),
            TeamExchangeTime = row.Strict.UInt("team_exchange_time"),
            TeamExchangeTipTime = row.Strict.UInt("team_exchange_tip_time"),
            WaitEnterGameTime = row.Strict.UInt("wait_enter_game_time"),
            BothSelect = row.Strict.UInt("both_select"),
            TeamSelect = row.Strict.UInt("team_select"),
            BeforeWheelCD = row.Strict.UInt("before_wheel_cd"),
        };
        foreach (var entry in row.List("wheel_type", '&'))
            if (entry.Split(':') is [_, _] pair)
                wheel.WheelType.AddRange(pair.Select(part => row.Strict.ToUInt(part)));
            else
                Log.Error($"WheelSelectionConfig ERROR : {wheel.LeagueType}");
        wheelSelectionDatas.AddOrReport(wheel.LeagueType, wheel);
    }

    public WheelSelectionData? GetWheelSelectionData(LeagueType leagueType) => wheelSelectionDatas.Find(leagueType);
}
