/*
 * Reads which outfits turn into others during a match and looks up the stages of that change. The
 * constructor registers one reader, which stores a FashionDeformation row with its list of stages
 * under the id of the starting outfit. The lookups return the stored objects, by outfit or by
 * outfit and stage.
 */
namespace Courtlark.Match;

/// <summary>A row of FashionDeformation: an outfit that turns into others during a match, stage after stage.</summary>
public sealed class FashionDeformationData
{
    public uint fashionID;
    public string showEffects = "";
    /// <summary>In seconds.</summary>
    public float showEffectTime;
    public uint isLoop;
    public List<FashionDeformationInfo> FashionDeformationList = [];

    public sealed class FashionDeformationInfo
    {
        public uint next_fashion;
        /// <summary>Condition types and values, as "type:value&amp;type:value".</summary>
        public string deformationCondition = "";
        /// <summary>From 1.</summary>
        public uint currentStage;
    }
}

/// <summary>The outfits that change during a match.</summary>
public sealed class FashionDeformationConfig : ConfigBase
{
    public readonly OrderedDictionary<uint, FashionDeformationData> addFashionDeformationDic = [];

    public FashionDeformationConfig() => RegisterTable("FashionDeformation", row =>
    {
        var data = new FashionDeformationData
        {
            fashionID = row.UInt("id"),
            showEffects = row.Text("effect"),
            showEffectTime = row.Float("effect_time"),
            isLoop = row.UInt("loop"),
        };
        // Stops at the first empty next_fashion column: with columns 1 and 3 filled and 2 empty,
        // only stage 1 is read. Stage n therefore stands at list index n - 1.
        for (uint stage = 1; row.Text($"next_fashion{stage}") != ""; stage++)
            data.FashionDeformationList.Add(new()
            {
                next_fashion = row.Strict.UInt($"next_fashion{stage}"),
                deformationCondition = row.Required.Text($"next_condition{stage}"),
                currentStage = stage,
            });
        // A later row with the same id replaces the earlier one.
        addFashionDeformationDic[data.fashionID] = data;
    }, TableOptions.MayBeEmpty);

    public OrderedDictionary<uint, FashionDeformationData> GetFashionDeformationConfig()
    {
        CheckState();
        return addFashionDeformationDic;
    }

    public FashionDeformationData? GetFashionDeformationConfigByID(uint fahsionid)
    {
        CheckState();
        return addFashionDeformationDic.Find(fahsionid);
    }

    /// <summary>
    /// Null for an unknown outfit, for stage 0 and for a stage past the last one.
    /// </summary>
    public FashionDeformationData.FashionDeformationInfo? GetDeformationStageInfo(uint fashionID, uint stage)
        => addFashionDeformationDic.Find(fashionID)?.FashionDeformationList.Find(info => info.currentStage == stage);
}
