namespace Courtlark.Client;

/// <summary>Words that nobody gets to read. Longer ones come first, since a short one may stand in them.</summary>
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
