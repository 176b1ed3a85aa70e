namespace Courtlark.Client;

/// <summary>The words that the text filter masks. Longer ones come first, since they may contain shorter ones.</summary>
public sealed class MaskWordConfig : ConfigBase
{
    public List<string> allMaskWord = [];
    public readonly HashSet<string> allMaskWordDic = [];

    public MaskWordConfig() => RegisterFile("maskWord", (string text) =>
    {
        foreach (var word in text.Split('\r', '\n', '&'))
            if (word.Length > 0 && allMaskWordDic.Add(word))
                allMaskWord.Add(word);
        allMaskWord = [.. allMaskWord.OrderByDescending(word => word.Length)];
    });
}
