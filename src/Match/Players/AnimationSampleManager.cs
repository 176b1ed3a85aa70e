namespace Courtlark.Match;

/// <summary>The sampled clips of each body type.</summary>
public sealed class AnimationSampleManager : ConfigBase
{
    static readonly Comparison<AnimEventData> byTime = static (a, b) => a.time.CompareTo(b.time);

    /// <summary>Clips by name; the first map belongs to body type 1.</summary>
    readonly List<OrderedDictionary<string, AnimData>> m_datas = [];

    readonly List<AnimEventData> eventDataCache = [];

    public AnimationSampleManager()
    {
        RegisterFile("AnimationSampleB1", (byte[] bytes) => ReadConfigB(0, bytes));
        RegisterFile("AnimationSampleB2", (byte[] bytes) => ReadConfigB(1, bytes));
    }

    public static AnimationSampleManager Instance => ConfigManager.Instance.GetConfig<AnimationSampleManager>();

    public AnimData? GetAnimData(BodyType bt, string name)
    {
        name = AnimationManager.RemoveMixingTag(name);
        if (bt < BodyType.BT_NORMAL || (int)bt > m_datas.Count)
        {
            Debug.LogErrorFormat("AnimationSamplerManager, bodytype input: {0} is out of range", bt);
            return null;
        }
        if (m_datas[(int)bt - 1].TryGetValue(name, out var data))
            return data;

        Debug.LogErrorFormat("AnimationSampleManager, no animation data for clip: {0}", name);
        return null;
    }

    public void AddAnimData(BodyType type, string name, AnimData data)
    {
        while (m_datas.Count < (int)type)
            m_datas.Add([]);
        if (!m_datas[(int)type - 1].TryAdd(name, data))
            Debug.LogError("Already have clip data: " + name);
    }

    public void ReadConfigB(int idxBodyType, byte[] bytes)
    {
        foreach (var (name, clip) in AnimationSampleFile.Read(bytes))
        {
            eventDataCache.Clear();
            eventDataCache.AddRange(clip.eventDatas);
            AddTurnsToBasket(idxBodyType, name, clip.frameRate);
            ListSort.Sort(eventDataCache, byTime);
            clip.eventDatas = [.. eventDataCache];
            AddAnimData((BodyType)(idxBodyType + 1), name, clip);
        }
    }

    /// <summary>The match configuration says when players turn to the basket; here it becomes an event of the clip.</summary>
    void AddTurnsToBasket(int idxBodyType, string clip, Number frameRate)
    {
        var attributes = ConfigManager.Instance.GetConfig<GameMatchConfig>().playerAttributes[idxBodyType];
        foreach (var category in attributes.animItemAttrs.Values)
        {
            if (!category.TryGetValue(clip, out var attr))
                continue;
            foreach (var key in attr.keyFrame)
            {
                if (key is not PlayerAnimAttribute.KeyFrame_RotateToBasket turn)
                    continue;
                turn.frameRate = frameRate;
                eventDataCache.Add(new() { funcName = turn.id, time = (Number)turn.frame / frameRate, objParameter = turn });
            }
        }
    }
}
