namespace Courtlark.Match;

/// <summary>A player's clips: how one of them plays.</summary>
public sealed partial class AnimationManager
{
    /// <summary>How one clip plays. A base clip and the overlay clip of the same name share it.</summary>
    public sealed class PlayInfo(Player player)
    {
        public string clipName { get; private set; } = "";

        /// <summary>None for a clip without samples; it stops as soon as it is played.</summary>
        public AnimData? animData { get; private set; }

        public readonly RootMotion rootMotion = new(player);

        /// <summary>The samples before and after the current time.</summary>
        public int keyFrameIndex1;
        public int keyFrameIndex2;

        /// <summary>Seconds played; a looping clip counts on.</summary>
        public Number time;

        /// <summary>Seconds of cross-fade.</summary>
        public Number blendWeight;

        public Number speed = 1;
        public bool isPlaying;
        public bool enableRootMotion;

        /// <summary>The time inside the clip.</summary>
        public Number realTime
        {
            get
            {
                switch (animData?.wrapMode)
                {
                    case WrapMode.Loop:
                        return time % animData.duration;
                    case WrapMode.Once:
                        return Math.Min(animData.duration, time);
                    case null:
                        return Number.zero;
                    default:
                        Debug.LogErrorFormat("Unsupported wrap mode: {0}", animData.wrapMode);
                        return Number.zero;
                }
            }
        }

        public Number normalizedTime => animData != null ? time / animData.duration : Number.zero;

        internal void Take(string name, AnimData? data)
        {
            clipName = name;
            animData = data;
        }

        public void Reset()
        {
            speed = 1;
            time = Number.zero;
            keyFrameIndex1 = 0;
            keyFrameIndex2 = 0;
            isPlaying = false;
            enableRootMotion = false;
            blendWeight = Number.zero;
        }

        internal void FindKeyFrames()
        {
            var samples = animData!.sampleDatas;
            var now = realTime;
            for (var i = 0; i < samples.Length && samples[i].time <= now; i++)
            {
                keyFrameIndex1 = i;
                keyFrameIndex2 = i + 1;
            }
            keyFrameIndex2 = System.Math.Min(samples.Length - 1, keyFrameIndex2);
        }

        internal void ApplyRootMotion(Number ratio)
        {
            if (!enableRootMotion || animData == null)
                return;
            var root = animData.GetNode(SampleNode.Root, keyFrameIndex1, keyFrameIndex2, realTime);
            rootMotion.Apply(root.position, root.horiAngle, ratio);
        }
    }
}
