/*
 * Changes skill values and attributes according to the positions of the players. One talent looks
 * at the marked opponent, one at the position of the player who suffers, and one counts positions
 * in a whole team. The misalignment pair works across players: the holder's constructor stores two
 * position lists for the match, and the feedback buff on a rival compares its own player with
 * them. Rows are parsed when a buff is constructed, so malformed numbers fail there and not during
 * play.
 */
using System.Globalization;

namespace Courtlark.Match;

/// <summary>Helps against every opponent but a centre. Forwards and guards profit in different ways.</summary>
[Kind(BName.AddMalPosition, starts: BState.None)]
public sealed class TalentBuff_AddMalPosition(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    /// <summary>
    /// Without a target the state is None, just as against a centre.
    /// </summary>
    public override void OnAssumeDefendTarget() =>
        SetState(m_player.m_defenseTarget is { m_position: not PositionType.PT_C } ? BState.Active : BState.None);

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index) =>
        Touches(param) ? base.ApplyTalent(param, talentId, value, index) : value;

    /// <summary>
    /// Filters by the holder's own position before the base method sees the value. A holder who is
    /// neither forward nor guard has no filter here.
    /// </summary>
    bool Touches(SkillSpecParam param) => m_player.m_position switch
    {
        PositionType.PT_PF or PositionType.PT_SF => param is SkillSpecParam.eRunSpeed or SkillSpecParam.eBlock_rate,
        PositionType.PT_PG or PositionType.PT_SG => param is SkillSpecParam.eAnti_disturb or SkillSpecParam.eDisturb,
        _ => true,
    };
}

/// <summary>Names two positions whose shots and two whose speed suffer against the holder.</summary>
[Kind(BName.MisalignmentExpert, starts: BState.Active), Gives(To.Rivals)]
public sealed class TalentBuff_MisalignmentExpert : AffectTalentBuff
{
    /// <summary>
    /// Static, because the feedback buffs on other players read both lists without going through
    /// the holder's buff.
    /// </summary>
    internal static readonly PerMatch<int[]> _careerParamFirst = new([]);
    internal static readonly PerMatch<int[]> _careerParamSecond = new([]);

    public TalentBuff_MisalignmentExpert(Player player, uint talentId, Number factor) : base(player, talentId, factor)
    {
        // With fewer than two pieces in the row the lists are left alone; while they are empty, no
        // position suffers.
        if (new TalentRow(talentId).Pieces(TalentConditionParamID.MultCondition) is not [var first, var second, ..])
            return;
        _careerParamFirst.Value = Positions(first);
        _careerParamSecond.Value = Positions(second);
    }

    /// <summary>
    /// "1_2_3" gives 1 and 2: positions after the second are dropped.
    /// </summary>
    static int[] Positions(string text) => [.. text.Split('_').Take(2).Select(position => int.Parse(position, CultureInfo.InvariantCulture))];
}

[Kind(BName.FeedBackBuff_MisalignmentExpert, starts: BState.None)]
public sealed class FeedBackBuff_MisalignmentExpert(Player player, uint talentId, Number factor) : FeedBackTalentBuff(player, talentId, factor)
{
    bool isActiveFirstPositon;
    bool isActiveSecondPositon;

    /// <summary>
    /// Runs on the player who suffers: his new target must hold the talent, and his own position
    /// decides which of the two effects he gets. A position in both lists gets both.
    /// </summary>
    public override void OnAssumeDefendTarget()
    {
        if (m_player.m_defenseTarget?.Buff<TalentBuff_MisalignmentExpert>() == null)
            return;
        isActiveFirstPositon = TalentBuff_MisalignmentExpert._careerParamFirst.Value.Contains((int)m_player.m_position);
        isActiveSecondPositon = TalentBuff_MisalignmentExpert._careerParamSecond.Value.Contains((int)m_player.m_position);
        SetState(BState.Active);
    }

    public override PrecNumber ApplyFeedBackTalent(SkillSpecParam param, PrecNumber value, int index, int stackCount)
    {
        // The first list guards the shot rate only, the second the running speed only.
        if (!IsActive || !(param == SkillSpecParam.eShoot_rate && isActiveFirstPositon || param == SkillSpecParam.eRunSpeed && isActiveSecondPositon))
            return value;
        Debug.LogFormat("2204  命中率受影响 :{0}，移速受影响:{1} ，param:{2}--前value = {3}", isActiveFirstPositon, isActiveSecondPositon, param, value);
        var result = base.ApplyFeedBackTalent(param, value, index, 1);
        Debug.LogFormat("2204  后 value = {0}", result);
        return result;
    }
}

/// <summary>Raises attributes and skill values when enough players of certain positions are on a team.</summary>
[Kind(BName.BasketExpert, starts: BState.Active)]
public sealed class TalentBuff_BasketExpert(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    enum AddAttrType : uint
    {
        None,
        AddPlayerAttr,
        AddSkillSpecialParm,
    }

    /// <param name="Param">An attribute id or a <see cref="SkillSpecParam"/>.</param>
    /// <param name="count">How many players of the positions it takes.</param>
    sealed record BasketExpertParms(AddAttrType addType, uint Param, int count, PositionType[] jobID, Amount addValue)
    {
        /// <summary>
        /// "2-7-2-1+3-v" reads as AddSkillSpecialParm for parameter 7 with the amount v, once at
        /// least two team members play position 1 or 3. Fewer than five fields throw.
        /// </summary>
        public static BasketExpertParms Parse(string text)
        {
            var parts = text.Split('-');
            return new(
                (AddAttrType)uint.Parse(parts[0], CultureInfo.InvariantCulture),
                uint.Parse(parts[1], CultureInfo.InvariantCulture),
                int.Parse(parts[2], CultureInfo.InvariantCulture),
                [.. parts[3].Split('+').Select(position => (PositionType)uint.Parse(position, CultureInfo.InvariantCulture))],
                Amount.Parse(parts[4]));
        }

        public bool Applies(Team team)
        {
            var found = 0;
            foreach (var member in team)
                if (jobID.Contains(member.m_position))
                    found++;
            return found >= count;
        }
    }

    /// <summary>By the side whose players are counted: the first is the holder's own, any other that of his rivals.</summary>
    readonly OrderedDictionary<int, OrderedDictionary<uint, BasketExpertParms>> conditionParms = Conditions(talentId);

    /// <summary>Adds to the final attributes of the player; called once, when he is set up.</summary>
    public void GetAttrAddValue(Player player)
    {
        if (player.m_finalAttrs is not { } attributes)
            return;
        var names = ConfigManager.Instance.GetConfig<AttrNameConfig>();
        // Items work one after another on the stored attribute, so if both sides name the same
        // one, the second starts from the result of the first.
        foreach (var (side, items) in conditionParms)
            foreach (var item in items.Values)
            {
                if (item.addType != AddAttrType.AddPlayerAttr || !item.Applies(TeamOf(side, player)))
                    continue;
                var symbol = names.GetAttrSymbol(item.Param);
                if (!attributes.TryGetValue(symbol, out var value))
                    continue;
                // A factor's result is rounded down to a whole number: 55 with a factor of 1.5
                // becomes 82.
                attributes[symbol] = item.addValue.IsFactor
                    ? (uint)((Number)value * item.addValue.Value).floor
                    : value + (uint)(int)item.addValue.Value;
            }
    }

    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!IsActive)
            return value;
        // The team is counted anew at each call. When items of both sides apply, the second builds
        // on the result of the first, in the order of the row.
        foreach (var (side, items) in conditionParms)
            if (items.TryGetValue((uint)param, out var item) && item.addType == AddAttrType.AddSkillSpecialParm && item.Applies(TeamOf(side, m_player)))
                value = item.addValue.Apply(value);
        return value;
    }

    /// <summary>
    /// eHome here means the player's own team, even if he plays for the away side.
    /// </summary>
    static Team TeamOf(int side, Player player) => side == (int)Team.Side.eHome ? player.m_team : player.rivalTeam;

    /// <summary>Reads "side_item|item*side_item", an item being "type-parameter-count-position+position-value".</summary>
    static OrderedDictionary<int, OrderedDictionary<uint, BasketExpertParms>> Conditions(uint talentId)
    {
        OrderedDictionary<int, OrderedDictionary<uint, BasketExpertParms>> conditions = [];
        foreach (var entry in new TalentRow(talentId).Pieces(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN))
        {
            var parts = entry.Split('_');
            OrderedDictionary<uint, BasketExpertParms> items = [];
            // The first entry for a side wins; a later one for the same side is skipped whole.
            if (!conditions.TryAdd(int.Parse(parts[0], CultureInfo.InvariantCulture), items))
                continue;
            // Within a side the last item for a parameter wins, even if its type differs: an
            // attribute item and a skill item with the same number replace each other.
            foreach (var item in parts[1].Split('|').Select(BasketExpertParms.Parse))
                items[item.Param] = item;
        }
        return conditions;
    }
}
