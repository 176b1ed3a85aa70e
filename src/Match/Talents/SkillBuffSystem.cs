using System.Globalization;
using BName = Courtlark.Match.SkillBuff.BName;
using BState = Courtlark.Match.SkillBuff.BState;

namespace Courtlark.Match;

/// <summary>
/// The buffs of one player, at most one of each kind. Whoever wants to know what the player's talents make of a number, or
/// whether one is in effect, asks here by kind.
/// </summary>
public sealed partial class SkillBuffSystem
{
    /// <summary>Skills that bring a talent of their own, in the order in which the talents are built.</summary>
    static readonly (uint Skill, uint Talent)[] skillTalents =
    [
        (GameConst.ADD_SPEED_OUT_AOD, 2063),
        (GameConst.ADD_MAL_POSITION, 2064),
        (GameConst.INSIDE_STRONG, 2065),
        (GameConst.FLYING_ATTACK, 2066),
        (GameConst.CORVALT, 2068),
        (GameConst.POWER_SHOOTER, 2069),
        (GameConst.CHAFING_FEAST, 2067),
        (GameConst.UNBENDING_LAYUPSHOT, 2074),
        (GameConst.STEAL_MASTER, 2098),
        (GameConst.GROWL_BLOCK, 2119),
        (GameConst.SWAMP_PICK_AND_ROLL, 2120),
        (GameConst.TOSS_AND_PASS_LAYOUT, 2127),
        (GameConst.REQUIRE_BALL_RUSH, 2135),
        (GameConst.DOMINEERING_BUCKLE, 2139),
        (GameConst.RUTHLESS_BLOCKADE, 2138),
        (GameConst.SOLITARY_GALLBLADDER_BUCKLE, 2140),
        (GameConst.INSTANT_CROSS_OVER, 2141),
        (GameConst.MAGIC_BREAK, 2142),
        (GameConst.IRON_CURTAIN, 2144),
        (GameConst.DETONATION_TIME, 2143),
        (GameConst.ULTIMATE_RULE, 2145),
        (GameConst.DESTRUCTION_PASS, 2146),
        (GameConst.STRONGER_SANCTIONS, 2147),
        (GameConst.JUMPS_PICK_AND_ROLL, 2148),
        (GameConst.WILLFUL_DUNK, 2203),
    ];

    const uint SUPER_STAR_TALENT = 4;
    const uint DISTURB_TALENT = 2105;
    const uint HOLD_LUCK_TALENT = 2106;

    public readonly List<SkillBuff> m_skillBuffs = new(32);

    /// <summary>Every talent that was given, in order, also when its kind was already there.</summary>
    public readonly List<uint> m_talentID = new(32);

    readonly Dictionary<BName, Player> setBuffPlayerInfo = [];
    readonly SkillBuff?[] buffs = new SkillBuff?[BuffKind.COUNT];
    readonly uint[] lastTalents = new uint[BuffKind.COUNT];

    public SkillBuffSystem(Player player)
    {
        m_player = player;
        specialTalentId = player.m_talentId;
    }

    public Player m_player { get; set; }

    /// <summary>The player's own talents; his list itself.</summary>
    public List<uint> specialTalentId { get; set; }

    static TalentConfig Talents => ConfigManager.Instance.GetConfig<TalentConfig>();
    static CommonConfig Common => ConfigManager.Instance.GetConfig<CommonConfig>();

    /// <summary>Builds all buffs of the player. The order fixes the order in which they are stepped and told of events.</summary>
    public void InitBuffs()
    {
        _AddSkillBuff();
        _AddTalentBuff();
        _AddTeamTalentBuff();
    }

    void _AddSkillBuff()
    {
        _AddAlleyoopBuff();
        foreach (var (skill, talent) in skillTalents)
            if (m_player.HasSkill(skill))
                AddTalentBuff(talent);
    }

    void _AddAlleyoopBuff()
    {
        if (CanAlleyoop(m_player))
            AddBuff(new TalentBuff_PassAlleyoop(m_player), 1);

        foreach (var (attribute, threshold) in AlleyoopConditions(Common.GetString("gAddAlleyoopBuff"), m_player.m_position))
        {
            if (m_player.m_finalAttrs is not { } attributes || !attributes.TryGetValue(attribute, out var value) || value < threshold)
                continue;
            foreach (var member in m_player.m_team)
            {
                if (!CanAlleyoop(member))
                    continue;
                AddBuff(new TalentBuff_RequireAlleyoop(m_player), 1);
                return;
            }
        }
    }

    static bool CanAlleyoop(Player player) => player.m_skillSystem.GetSkillList(Command.Alleyoop).Count > 0;

    /// <summary>Reads "position:attribute*least#attribute*least&amp;position:..." for one position. Malformed pieces don't count.</summary>
    public static OrderedDictionary<string, uint> AlleyoopConditions(string text, PositionType position)
    {
        OrderedDictionary<string, uint> conditions = [];
        foreach (var entry in text.Split('&'))
        {
            if (entry.Split(':') is not [var place, var items] || !int.TryParse(place, CultureInfo.InvariantCulture, out var number)
                || number != (int)position)
                continue;
            conditions.Clear();
            foreach (var item in items.Split('#'))
                if (item.Split('*') is [var attribute, var least] && uint.TryParse(least, CultureInfo.InvariantCulture, out var threshold))
                    conditions[attribute] = threshold;
        }
        return conditions;
    }

    void _AddTalentBuff()
    {
        if (m_player.m_team.GetMember(0) == m_player)
            AddTalentBuff(SUPER_STAR_TALENT);

        var openDisturb = Common.GetUInt("gOpenAddDisturb") == 1;
        var openHoldLuck = Common.GetUInt("gEnterHoldLuck") == 1;
        if (openDisturb)
            AddTalentBuff(DISTURB_TALENT);
        if (openHoldLuck)
            AddTalentBuff(HOLD_LUCK_TALENT);

        foreach (var talentId in specialTalentId)
            AddTalentBuff(talentId);
        foreach (var talentId in m_player.CheckRoleHallTalent())
            if (Talents.GetConfigData(talentId) is { isAddPlayerAttr: 0 })
                AddTalentBuff(talentId);
    }

    void _AddTeamTalentBuff()
    {
        foreach (var talentId in specialTalentId)
        {
            if (Talents.GetConfigData(talentId) is not { } row)
                return;
            foreach (var (position, buff) in row.otherBuff)
                foreach (var mate in m_player.m_team)
                    if (mate != m_player && mate.m_position == (PositionType)position)
                        _AddTalentBuffById2Player(buff.talentID, mate, buff.talentModify);
            if (row.selfBuff is { talentID: not 0 } self)
                _AddTalentBuffById2Player(self.talentID, m_player, self.talentModify);
        }
    }

    /// <summary>Steps the buffs; those that are added meanwhile wait for the next step.</summary>
    public void Update(Number dt)
    {
        var count = m_skillBuffs.Count;
        for (var i = 0; i < count; i++)
            m_skillBuffs[i].GameUpdate(dt);
    }

    public void AddBuff(SkillBuff buff, uint talentId)
    {
        var place = BuffKind.Place(buff.m_name);
        if (buffs[place] == null)
        {
            buffs[place] = buff;
            m_skillBuffs.Add(buff);
        }
        else
        {
            Debug.LogWarning("已经存在相同的BUFF了,buff:" + buff.m_name);
        }

        if (talentId == 0)
            return;
        m_talentID.Add(talentId);
        if (Talents.GetConfigData(talentId) is { } row && BuffKind.Place((BName)row.types) is >= 0 and var kind)
            lastTalents[kind] = talentId;
    }

    public void AddTalentBuff(uint talentId) => _AddTalentBuffById2Player(talentId, m_player, Number.one);

    public SkillBuff? GetSkillBuff(BName kind) => BuffKind.Place(kind) is >= 0 and var place ? buffs[place] : null;

    /// <summary>The buff of that class, if the player has it.</summary>
    public T? Get<T>() where T : SkillBuff => buffs[PlaceOf<T>.Value] as T;

    static class PlaceOf<T>
    {
        public static readonly int Value = BuffKind.Place(BuffKind.Of(typeof(T)).Name);
    }

    public bool CheckSkillBuffActive(BName kind) => GetSkillBuff(kind) is { m_state: BState.Active };

    /// <summary>The value as the kind's talent changes it. When several talents gave the kind, the last one's numbers count.</summary>
    public PrecNumber ApplyTalentBuff(BName kind, SkillSpecParam param, PrecNumber value, int index) =>
        GetSkillBuff(kind) is TalentBuff talent ? talent.ApplyTalent(param, lastTalents[BuffKind.Place(kind)], value, index) : value;

    /// <summary>For displays: see <see cref="TalentBuff.Preview"/>.</summary>
    public PrecNumber PreviewTalent(BName kind, SkillSpecParam param, PrecNumber value) =>
        GetSkillBuff(kind) is TalentBuff talent ? talent.Preview(param, lastTalents[BuffKind.Place(kind)], value) : value;

    public bool ApplyTalentBuff(BName kind) => GetSkillBuff(kind) is TalentBuff talent && talent.ApplyTalent();

    public PrecNumber ApplyTalentFeedBackBUff(BName kind, SkillSpecParam param, PrecNumber value, int index) =>
        GetSkillBuff(kind) is FeedBackTalentBuff feedback ? feedback.ApplyFeedBackTalent(param, value, index, 1) : value;

    public void ApplyTalentFeedBackBUff(BName kind, Number dt) => (GetSkillBuff(kind) as FeedBackTalentBuff)?.ApplyFeedBackTalent(dt);

    /// <summary>Counts a success of the player's own talent.</summary>
    public void ApplyTalentBuffCout(BName kind)
    {
        if (CheckSkillBuffActive(kind))
            m_player.mStatistics.SetTalentMatchSkillCuccessInfo((uint)kind, 0);
    }

    /// <summary>Remembers which team-mate gave a feedback; the first one stays.</summary>
    public void SetAddBuffPlayer(Player giver, BName kind) => setBuffPlayerInfo.TryAdd(kind, giver);

    /// <summary>Counts a success of the feedback for the team-mate who gave it.</summary>
    public void SetMyTeamBuffCount(BName kind, Number value)
    {
        if (!setBuffPlayerInfo.TryGetValue(kind, out var giver))
            return;
        foreach (var member in m_player.m_team)
            if (member.accountInfo.acc_id == giver.accountInfo.acc_id)
                member.mStatistics.SetTalentMatchSkillCuccessInfo((uint)kind, 0);
    }

    public void ResetSystem()
    {
        foreach (var buff in m_skillBuffs)
            if (buff.type == SkillBuff.Type.TimeLimit)
                buff.Reset();
        setBuffPlayerInfo.Clear();
    }

    public void ResetBuff(BName kind) => GetSkillBuff(kind)?.Reset();
}
