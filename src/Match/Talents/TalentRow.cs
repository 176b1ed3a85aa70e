using System.Globalization;
using BName = Courtlark.Match.SkillBuff.BName;

namespace Courtlark.Match;

/// <summary>
/// What a talent class reads from its row while it is built, mostly in field initialisers. What the row lacks keeps its
/// default. Text that is no number fails the construction: the factories name the row in the log and build nothing.
/// </summary>
public readonly struct TalentRow(uint talentId)
{
    /// <summary>Error lines for a parameter that should be a text and has none.</summary>
    public const string ERROR = "Error TalentConditionParam : {0} => {1}";
    public const string ERROR_CN = "天赋条件参数错误 TalentConditionParam : {0} => {1}";

    static TalentConfig Talents => ConfigManager.Instance.GetConfig<TalentConfig>();

    public TalentItem? Item => Talents.GetConfigData(talentId);
    public int OverlyingCount => Item?.overlyingCount ?? 0;

    /// <summary>The row of the feedback that the talent puts on others, 0 for none.</summary>
    public uint FeedBack => Item?.feedBackBuffID ?? 0;

    public Number Value(TalentConditionParamID id, Number missing = default) => Find(id)?.value ?? missing;

    /// <summary>One number for each level of a skill. A single one stands in the table as a plain number.</summary>
    public List<Number> Rates(TalentConditionParamID id) => Find(id) is { } param ? param.parames ?? [param.value] : [];

    public List<int> Counts(TalentConditionParamID id) => Find(id)?.overCount ?? [];

    /// <param name="complaint">The error line when the row has the parameter but no text in it.</param>
    public string? Text(TalentConditionParamID id, string? complaint = null)
    {
        if (Find(id) is not { } param)
            return null;
        if (!string.IsNullOrEmpty(param.content))
            return param.content;
        if (complaint != null)
            Debug.LogErrorFormat(complaint, (BName)(Item?.types ?? 0), id);
        return null;
    }

    /// <summary>The pieces of a text that is written with "*" between them.</summary>
    public string[] Pieces(TalentConditionParamID id, string? complaint = null) => Text(id, complaint)?.Split('*') ?? [];

    public List<uint> Ids(TalentConditionParamID id, string? complaint = null) =>
        Single(id, complaint) is { } only ? [(uint)(int)only] : [.. Pieces(id, complaint).Select(piece => uint.Parse(piece, CultureInfo.InvariantCulture))];

    public List<Number> Numbers(TalentConditionParamID id, string? complaint = null) =>
        Single(id, complaint) is { } only ? [only] : [.. Pieces(id, complaint).Select(Number.Parse)];

    /// <summary>A list of one stands in the table as a plain number. Kinds with a complaint take no such list.</summary>
    Number? Single(TalentConditionParamID id, string? complaint) =>
        complaint == null && Find(id) is { content: null } param ? param.value : null;

    /// <summary>Reads "key_number*key_number".</summary>
    public IEnumerable<(string Key, Number Value)> Pairs(TalentConditionParamID id, string? complaint = null) =>
        Pieces(id, complaint).Select(piece => piece.Split('_')).Select(parts => (parts[0], Number.Parse(parts[1])));

    /// <summary>The same as a map. A key that comes again keeps its place and takes the new number.</summary>
    public OrderedDictionary<T, Number> Map<T>(TalentConditionParamID id, Func<string, T> key, string? complaint = null) where T : notnull
    {
        OrderedDictionary<T, Number> map = [];
        foreach (var (text, value) in Pairs(id, complaint))
            map[key(text)] = value;
        return map;
    }

    /// <summary>A number of the row's first list of special parameters.</summary>
    public Number Special(SkillSpecParam param, Number missing = default) =>
        Talents.GetTalentSpecialAttr(talentId, 0) is { } specials && specials.TryGetValue((uint)param, out var spec) ? spec.value : missing;

    /// <summary>The numbers of the row's first list of special parameters that lie between two others, in the row's order.</summary>
    public IEnumerable<Number> Specials(SkillSpecParam after, SkillSpecParam before) =>
        Talents.GetTalentSpecialAttr(talentId, 0)?.Values.Where(spec => spec.paramId > (uint)after && spec.paramId < (uint)before)
            .Select(spec => spec.value) ?? [];

    TalentCondtionParam? Find(TalentConditionParamID id) =>
        Talents.GetTalentConditionParams(talentId) is { } parameters && parameters.TryGetValue((uint)id, out var param) ? param : null;
}
