using System.Globalization;

namespace Courtlark.Match;

[Kind(BName.AtAnyTime, starts: BState.Active)]
public sealed class TalentBuff_AtAnyTime(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

[Kind(BName.InsideStrong, starts: BState.InActive)]
public sealed class TalentBuff_InsideStrong(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter MaxDist = new(TalentConditionParamID.Dist2Basket);

    protected override bool? ActiveWhile => DistanceToBasket <= MaxDist;
}

/// <summary>Changes skill values once an attribute is high enough.</summary>
[Kind(BName.PlayerAddBuff_One, starts: BState.Active)]
public sealed class TalentBuff_PlayerAddBuff_One(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    sealed record ContidionClass(uint attrID, uint attrConditionValue, uint SkillSpecParamID, Amount addValue)
    {
        /// <summary>Reads "attribute_least_parameter_value".</summary>
        public static ContidionClass Parse(string text)
        {
            var parts = text.Split('_');
            return new(
                uint.Parse(parts[0], CultureInfo.InvariantCulture),
                uint.Parse(parts[1], CultureInfo.InvariantCulture),
                uint.Parse(parts[2], CultureInfo.InvariantCulture),
                Amount.Parse(parts[3]));
        }
    }

    readonly List<ContidionClass> contidionClasses =
        [.. new TalentRow(talentId).Pieces(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN).Select(ContidionClass.Parse)];

    /// <summary>The last condition that holds counts.</summary>
    public override PrecNumber ApplyTalent(SkillSpecParam param, uint talentId, PrecNumber value, int index)
    {
        if (!IsActive)
            return value;
        for (var i = contidionClasses.Count - 1; i >= 0; i--)
            if (contidionClasses[i].SkillSpecParamID == (uint)param && AttributeById(contidionClasses[i].attrID) >= contidionClasses[i].attrConditionValue)
                return contidionClasses[i].addValue.Apply(value);
        return value;
    }
}

/// <summary>Active while the holder is about to use certain skills.</summary>
[Kind(BName.PlayerAddBuff_Two, starts: BState.InActive)]
public sealed class TalentBuff_PlayerAddBuff_Two(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    readonly List<uint> skillList = new TalentRow(talentId).Ids(TalentConditionParamID.MultCondition, TalentRow.ERROR_CN);

    public override void OnEnterState(PlayerState? last, PlayerState state) =>
        SetActive(m_player.m_toSkillInstance is { } pending && skillList.Contains(pending.skill.id));
}
