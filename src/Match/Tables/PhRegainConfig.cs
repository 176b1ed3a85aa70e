namespace Courtlark.Match;

/// <summary>How fast stamina comes back, by how much is left. A <c>foreach</c> gives the stages in the file's order.</summary>
public sealed class PhRegainConfig : ConfigBase
{
    /// <param name="value1">The least share of stamina left at which the stage applies.</param>
    /// <param name="value2">The share of stamina left below which it applies.</param>
    /// <param name="regain">Per second.</param>
    public sealed class PhStage(Number stage, Number value1, Number value2, Number regain)
    {
        public readonly Number stage = stage;
        public readonly Number value1 = value1;
        public readonly Number value2 = value2;
        public readonly Number regain = regain;
    }

    readonly OrderedDictionary<Number, PhStage> stages = [];

    public PhRegainConfig() => RegisterTable("PhRegain", row =>
    {
        var cells = row.Strict;
        var stage = cells.Number("stage");
        var regain = row.Text("Regain") == "" ? Number.zero : cells.Number("Regain");
        stages.Add(stage, new(stage, cells.Number("value_1"), cells.Number("value_2"), regain));
    });

    public OrderedDictionary<Number, PhStage>.ValueCollection.Enumerator GetEnumerator() => stages.Values.GetEnumerator();
}
