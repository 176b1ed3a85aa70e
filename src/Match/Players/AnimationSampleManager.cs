namespace Courtlark.Match;

/// <summary>The sampled clips of each body type.</summary>
public sealed class AnimationSampleManager : ConfigBase
{
    public static AnimationSampleManager Instance => ConfigManager.Instance.GetConfig<AnimationSampleManager>();

    public AnimData? GetAnimData(BodyType bt, string name) => null;

    public void AddAnimData(BodyType type, string name, AnimData data)
    {
    }

    public void ReadConfigB(int idxBodyType, byte[] bytes)
    {
    }
}
