namespace Courtlark.Client;

/// <summary>The testers' panel: writes down where each of a role's attributes comes from.</summary>
public sealed partial class CheatHandler
{
    static (string Name, Func<OrderedDictionary<uint, uint>> Shares)[] Sources { get; } =
    [
        ("技能", () => AttrHelper._skill),
        ("时装", () => AttrHelper._fashinon),
        ("涂鸦", () => AttrHelper._badge),
        ("训练", () => AttrHelper._drill),
        ("称号", () => AttrHelper._titlel),
        ("荣誉", () => AttrHelper._roleHall),
    ];

    void OnPutAttrClick(SceneObject _)
    {
        var id = TableCell.UInt(Object.Need<TextInput>("RoleAttr/InviteInput/InputLable").Text);
        if (GameSystem.Instance.RoleBaseConfigData2.GetConfigData(id) is not { } row || MainPlayer.Instance.GetRoleInfo(id) is not { } info)
        {
            Log.Warning($"The account has no role {id}.");
            return;
        }
        var folder = Path.Combine(AppContext.BaseDirectory, "Resources", "Config");
        Directory.CreateDirectory(folder);
        File.WriteAllLines(Path.Combine(folder, $"{id}{row.name}.txt"), Describe(info));
    }

    static IEnumerable<string> Describe(RoleInfo info)
    {
        var title = MainPlayer.Instance.TitleId;
        var role = GameUtils.ConvertRoleInfo(info)!;
        var (partners, book, drill) = MainPlayer.Instance.GetHelpOf(info);
        var total = AttrHelper.GetRoleAttrs(role, partners, book, drill, title, 0, false);
        AttrHelper.PutRoleAttrs(role, book, drill, title);
        foreach (var (symbol, value) in total.attrs)
        {
            var shares = Sources.Select(source => $"{source.Name}：{GetAttrData(symbol, value, source.Shares()).GetValueOrDefault(symbol)}  ");
            yield return $"{GameSystem.Instance.AttrNameConfigData.GetAttrName(symbol)}：{value}  {string.Concat(shares)}";
        }
    }

    /// <summary>What one source gives, by attribute. Hedging attributes work on others, in proportion to their value.</summary>
    static Dictionary<string, uint> GetAttrData(string symbol, uint value, OrderedDictionary<uint, uint> source)
    {
        var names = GameSystem.Instance.AttrNameConfigData;
        var hedging = GameSystem.Instance.HedgingConfig;
        Dictionary<string, uint> given = [];
        void Add(string to, uint amount) => given[to] = given.GetValueOrDefault(to) + amount;
        foreach (var (id, amount) in source)
        {
            if (names.GetAttrNameDataById(id) is not { } name)
                continue;
            List<hedgeLevelData>? works = name.type switch
            {
                AttributeType.HEDGINGMULT => hedging.GetMultHedgeDataById(id),
                AttributeType.HEDGINGLEVEL => hedging.GetHedgeLevelFactor(id) is { } one ? [one] : null,
                _ => null,
            };
            foreach (var work in works ?? [])
                if (names.GetAttrNameDataById(work.oppositeID)?.symbol == symbol)
                    Add(symbol, (uint)((IM.PrecNumber)value * ((IM.PrecNumber)amount * work.factor)).round);
            if (name.type is not (AttributeType.HEDGINGMULT or AttributeType.HEDGINGLEVEL))
                Add(name.symbol, amount);
        }
        return given;
    }
}
