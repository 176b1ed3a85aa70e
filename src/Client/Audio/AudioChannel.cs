namespace Courtlark.Client;

/// <summary>Sound sources that share a volume and a mute. An idle one is used again.</summary>
public sealed class AudioChannel(AudioManager _mgr)
{
    public uint id;
    readonly List<SoundSource> sources = [];
    readonly List<int> pauseList = [];

    /// <summary>Sounds that are already playing include the master volume, although the listener applies it too.</summary>
    public float volume
    {
        get;
        set
        {
            foreach (var source in sources)
                source.Volume = value * _mgr.volume;
            field = value;
        }
    } = 1;

    public bool mute
    {
        get;
        set
        {
            foreach (var source in sources)
                source.Mute = value;
            field = value;
        }
    }

    public SoundSource GetAudioSource(int idx) => sources[idx];

    public void CleanUnusedAudioSrc()
    {
        for (var i = sources.Count - 1; i >= 0; i--)
        {
            var source = sources[i];
            if (source.Playing || pauseList.Contains(source.Id))
                continue;
            sources.RemoveAt(i);
            source.Object.Remove(source);
        }
    }

    internal SoundSource Add(SceneObject holder)
    {
        var source = holder.Add<SoundSource>();
        sources.Add(source);
        return source;
    }

    internal SoundSource GetFree(SceneObject holder)
    {
        var source = sources.Find(source => !source.Playing) ?? Add(holder);
        source.Mute = mute;
        return source;
    }

    internal void Stop()
    {
        foreach (var source in sources)
            source.Stop();
    }

    internal void Pause()
    {
        foreach (var source in sources)
        {
            if (!source.Playing)
                continue;
            source.Pause();
            pauseList.Add(source.Id);
        }
    }

    internal void Resume()
    {
        foreach (var id in pauseList)
            sources.Find(source => source.Id == id)?.Resume();
        pauseList.Clear();
    }
}
