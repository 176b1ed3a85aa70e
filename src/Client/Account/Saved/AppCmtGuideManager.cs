namespace Courtlark.Client;

/// <summary>Remembers on this device that the player has been asked to rate the game.</summary>
public sealed class AppCmtGuideManager : Singleton<AppCmtGuideManager>
{
    const string _mKey = "AppCmtPassed";

    /// <summary>1 once the player has seen it since the start of the program.</summary>
    public int flag;

    /// <summary>No event shows the prompt in this build.</summary>
    public void TryTrigger(uint type, uint value) { }

    public void SavePassedState()
    {
        flag = 1;
        Prefs.Set(_mKey, flag);
        Prefs.Save();
    }
}
