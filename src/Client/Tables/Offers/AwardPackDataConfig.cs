using AwardConfig = vesk.proto.config.AwardConfig;
using AwardPackConfig = vesk.proto.config.AwardPackConfig;

namespace Courtlark.Client;

/// <summary>Bundles of goods that are given as awards; other tables name them by id.</summary>
public sealed class AwardPackDataConfig : ConfigBase
{
    public const string name = "AwardPack";

    /// <summary>Chances are out of this.</summary>
    const uint CERTAIN = 10000;

    public OrderedDictionary<uint, AwardPackConfig> awardPackConfig = [];

    public AwardPackDataConfig() => RegisterTable(name, Read, TableOptions.NoSurplusCells | TableOptions.UnparsedIsMissing);

    /// <summary>Each award is a group of columns: its id, its amount or "least-most", and perhaps its chance.</summary>
    void Read(TableRow row)
    {
        var pack = new AwardPackConfig { id = row.UInt("id") };
        var award = new AwardConfig();
        foreach (var (title, text) in row.Cells)
        {
            if (title.Contains("pack_type"))
                pack.pack_type = row.ToUInt(text);
            else if (title.Contains("award_id"))
                award = new() { award_id = row.ToUInt(text) };
            else if (title.Contains("award_value"))
            {
                (award.award_value, award.award_max_value) = text.Contains('-') ? TableCells.UIntPair(text, '-') : new(row.ToUInt(text), row.ToUInt(text));
                award.award_prob = CERTAIN;
                if (award.award_id != 0)
                    pack.awards.Add(award);
            }
            else if (title.Contains("award_prob"))
                award.award_prob = row.ToUInt(text, missing: CERTAIN);
        }
        awardPackConfig[pack.id] = pack;
    }

    public AwardPackConfig? GetAwardPackByID(uint id) => Checked(awardPackConfig).Find(id, "没有找到award_id :{0}对应的数据, from 配置文件[AwardPack]");

    public List<AwardConfig>? GetAwardPackDatasByID(uint id) =>
        Checked(awardPackConfig).Find(id, "没有找到award_id : {0}对应的数据, from 配置文件[AwardPack]")?.awards;
}
