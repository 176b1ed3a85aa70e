namespace Courtlark.Client;

/// <summary>What the device remembers of those who have signed in.</summary>
public static class LoginIDManager
{
    public static void SetFirstPractice(uint key, uint finish) => Prefs.Set(KeyOf(key), (int)finish);

    public static int GetFirstPractice(uint key) => Prefs.Get(KeyOf(key), 0);

    static string KeyOf(uint practice) => $"{MainPlayer.Instance.AccountID}IsFirstPractice_{practice}";
}
