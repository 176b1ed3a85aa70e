namespace Courtlark.Match;

/// <summary>How long two clips of a player are blended when one follows the other.</summary>
public sealed class AnimationBlendConfig : ConfigBase
{
    readonly Dictionary<(string From, string To), Number> m_configs = [];

    public AnimationBlendConfig() => RegisterTable("AnimationBlend",
        row => m_configs[(row.Text("from"), row.Text("to"))] = row.Strict.Number("length"),
        TableOptions.Xml | TableOptions.AllColumns);

    /// <summary>Seconds.</summary>
    public Number GetLength(string fromClip, string toClip) =>
        fromClip != "" && toClip != "" && m_configs.TryGetValue((fromClip, toClip), out var length) ? length : CoreConst.CROSS_FADE_LENGTH;
}
