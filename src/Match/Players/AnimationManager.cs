namespace Courtlark.Match;

/// <summary>Plays a player's sampled clips inside the match. The views mirror it; nothing here is drawn.</summary>
public sealed class AnimationManager
{
    public enum WrapMode { Default = 0, Once = 1, Clamp = 1, Loop = 2, PingPong = 4, ClampForever = 8 }

    /// <summary>A view that plays along.</summary>
    public interface IView
    {
        void Play(string clip);
        void CrossFade(string lastClip, string newClip, Number length);
        void Stop();
        void SetTime(string clip, Number time);
        void SetSpeed(string clip, Number speed);
    }

    /// <summary>How one clip plays. A base clip and the overlay clip of the same name share it.</summary>
    public sealed class PlayInfo(string clipName, AnimData? animData)
    {
        public readonly string clipName = clipName;
        public readonly AnimData? animData = animData;
        public int keyFrameIndex1;
        public int keyFrameIndex2;

        /// <summary>Seconds played; a looping clip counts on.</summary>
        public Number time;

        /// <summary>Seconds of cross-fade.</summary>
        public Number blendWeight;

        public Number speed = 1;
        public bool isPlaying;
        public bool enableRootMotion;
        public RootMotion? rootMotion;

        /// <summary>The time inside the clip.</summary>
        public Number realTime => default;

        public Number normalizedTime => default;

        public void Reset()
        {
        }
    }

    public AnimationManager(Player player)
    {
    }

    public static AnimationBlendConfig BlendConfig => ConfigManager.Instance.GetConfig<AnimationBlendConfig>();

    /// <summary>The overlay clip while one plays, else the base clip.</summary>
    public PlayInfo? curPlayInfo => null;

    public void AddListener(IView? listener, int priority = 0)
    {
    }

    public void RemoveListener(IView? listener)
    {
    }

    public void NotifyPlay(string clip)
    {
    }

    public void NotifyCrossFade(string lastClip, string newClip, Number length)
    {
    }

    public void NotifyStop()
    {
    }

    public void NotifySetTime(string clip, Number time)
    {
    }

    public void NotifySetSpeed(string clip, Number speed)
    {
    }

    public PlayInfo Play(string clip, bool enableRootMotion) => GetPlayInfo(clip);

    public PlayInfo CrossFade(string clip, bool enableRootMotion) => GetPlayInfo(clip);

    public PlayInfo CrossFade(string clip, Number speed, bool enableRootMotion) => GetPlayInfo(clip);

    public void Stop()
    {
    }

    public void Update(Number deltaTime)
    {
    }

    public PlayInfo GetPlayInfo(string clip) => new(clip, null);

    public RootMotion GetRootMotion(string clip) => null!;

    public void SetSpeed(string clip, Number speed)
    {
    }

    public void SetSpeed(Number speed)
    {
    }

    public bool IsPlaying(string clip) => GetPlayInfo(clip).isPlaying;

    public Number GetSpeed(string clip) => GetPlayInfo(clip).speed;

    public Number GetFrameRate(string clip) => default;

    public Number GetDuration(string clip) => default;

    /// <summary>The clip that the player's role or position plays in place of the named one.</summary>
    public string GetSpecialAction(string name) => name;

    /// <summary>The clip that a special clip stands for.</summary>
    public string GetOriginAction(string name) => name;

    public bool GetWorldNodePos(SampleNode node, Number time, out Vector3 position)
    {
        position = default;
        return false;
    }

    public bool GetWorldNodePos(SampleNode node, PlayInfo playInfo, Number time, out Vector3 position)
    {
        position = default;
        return false;
    }

    /// <summary>Where a node is in the clip's own space.</summary>
    public static bool GetNodePosition(BodyType bodyType, SampleNode node, string clip, Number time, out Vector3 position)
    {
        position = default;
        return false;
    }
}
