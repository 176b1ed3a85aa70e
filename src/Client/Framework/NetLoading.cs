namespace Courtlark.Client;

/// <summary>Covers the screen while a lost link to the platform server is being won back.</summary>
public sealed class NetLoading : Component
{
    public bool play
    {
        get;
        set
        {
            field = value;
            Object.Active = value;
        }
    }

    public void ReconnectToPS() { }
}
