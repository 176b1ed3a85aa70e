namespace Courtlark.Client;

/// <summary>One clip in the text that lists the clips of a player's model.</summary>
public sealed class AnimConfigItem
{
    public sealed class AnimEvent
    {
        public int keyFrame;
        public string eventFunctionName = "";
        public int paramCnt;
        public float floatParameter;
        public string stringParameter = "";
    }

    public string name = "";
    public int startFrame;
    public int endFrame;
    public AnimationManager.WrapMode wrapMode;
    public List<AnimEvent> animEvents = [];

    public static AnimationManager.WrapMode Parse(string text) => text switch
    {
        "loop" => AnimationManager.WrapMode.Loop,
        "once" => AnimationManager.WrapMode.Once,
        "pingpong" => AnimationManager.WrapMode.PingPong,
        "clamp" => AnimationManager.WrapMode.Clamp,
        _ => AnimationManager.WrapMode.Default,
    };
}
