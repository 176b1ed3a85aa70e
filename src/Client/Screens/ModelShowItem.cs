namespace Courtlark.Client;

public class ModelShowItem : Component
{
    public static bool Mute { get; set; }

    /// <summary>Effects of a suit may hang on a clip's events.</summary>
    public void CheckAnimationEvent(string clipName) { }
}
