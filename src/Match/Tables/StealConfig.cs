namespace Courtlark.Match;

/// <summary>How likely a steal is, by the state the ball holder is in. A state without a row cannot be stolen from.</summary>
public sealed class StealConfig : ConfigBase
{
    readonly Dictionary<PlayerState.State, Number> ratios = [];

    public StealConfig() => RegisterTable("StealStateRatio", row => ratios.TryAdd(
        (PlayerState.State)row.Strict.Int("state", missing: (int)PlayerState.State.eBackBlock),
        row.Strict.Number("ratio")));

    public Number GetRatio(PlayerState.State state)
    {
        CheckState();
        return ratios.GetValueOrDefault(state);
    }
}
