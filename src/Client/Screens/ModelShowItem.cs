namespace Courtlark.Client;

public class ModelShowItem : Component
{
    public static bool Mute { get; set; }
}
