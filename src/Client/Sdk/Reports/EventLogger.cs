namespace LogEvent;

// TODO
public sealed class EventLogger
{
    public static void Login(string accountId) { }
    public static void Login(Dictionary<string, object?> param) { }
    public static void Register(string accountId) { }
    public static void CreateRole(string accountId) { }
}
