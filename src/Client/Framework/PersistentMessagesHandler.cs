namespace Courtlark.Client;

/// <summary>Messages of the platform that are heard for as long as the player is signed in, whatever shows.</summary>
public static class PersistentMessagesHandler
{
    public static void Register() { }
    public static void UnRegister() { }
}
