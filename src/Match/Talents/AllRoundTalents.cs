using System.Globalization;

namespace Courtlark.Match;

/// <summary>Better shots, layups and dunks, always: from further away, and harder to disturb or block.</summary>
[Kind(BName.AtAnyTime, starts: BState.Active)]
public sealed class TalentBuff_AtAnyTime(Player player, uint talentId, Number factor) : AffectTalentBuff(player, talentId, factor);

/// <summary>Near the basket the holder runs faster, dunks from further out and reaches further for blocks.</summary>
[Kind(BName.InsideStrong, starts: BState.InActive)]
public sealed class TalentBuff_InsideStrong(Player player, uint talentId, Number factor) : TalentBuff(player, talentId, factor)
{
    public static readonly SharedParameter MaxDist = new(TalentConditionParamID.Dist2Basket);

    protected override bool? ActiveWhile => DistanceToBasket <= MaxDist;
}

/// <summary>Open shots, blocks, tips and put-back dunks get better once an attribute is high enough.</summary>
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
