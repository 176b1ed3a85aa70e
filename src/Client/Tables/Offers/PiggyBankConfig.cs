namespace Courtlark.Client;

/// <summary>A row of PiggyBankScript: a condition of the piggy bank activity.</summary>
public sealed class PiggyBankData
{
    /// <summary>The activity that the condition belongs to.</summary>
    public uint ID;
    public string? conditionKey;
    public string? conditionValue;
    public string? dec;
}

/// <summary>The conditions of the piggy bank activity, and its period as the platform server last sent it.</summary>
public sealed class PiggyBankConfig : ConfigBase
{
    /// <summary>By the number of the row, from 1; a commented row uses up its number.</summary>
    public OrderedDictionary<uint, PiggyBankData> piggyBankScriptDic = [];
    public PushPiggyBankActivityConfig? PushPiggyBankActivityConfig;

    uint rowNumber;

    public PiggyBankConfig() => RegisterTable("PiggyBankScript", Read, TableOptions.NoSwitch);

    void Read(TableRow row)
    {
        rowNumber++;
        if (Utils.IsCommented("switch", row.Text("switch")))
            return;
        piggyBankScriptDic[rowNumber] = new()
        {
            ID = row.UInt("id"),
            conditionKey = row.TextOrNull("condition_type"),
            conditionValue = row.TextOrNull("condition_num"),
            dec = row.TextOrNull("dec"),
        };
    }

    public OrderedDictionary<uint, PiggyBankData> GetPiggyBankScriptConfig() => piggyBankScriptDic;

    public PushPiggyBankActivityConfig? GetPiggyBankTimeConfig() => PushPiggyBankActivityConfig;

    public void InitPushPiggyBankActivityConfig(PushPiggyBankActivityConfig? activity) => PushPiggyBankActivityConfig = activity ?? PushPiggyBankActivityConfig;
}
