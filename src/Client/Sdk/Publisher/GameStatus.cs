namespace Tovik;

/// <summary>The phases of the game whose start and end can be reported to the publisher, and their kinds.</summary>
public static class GameStatus
{
    public const int GAME_STATUS_TYPE_APP = 1;
    public const int GAME_STATUS_TYPE_TOVIK = 2;
    public const int GAME_STATUS_TYPE_GAME = 3;
    public const int GAME_STATUS_TYPE_GAME_EXT = 4;

    public const string TOVIK_FRONT = "TOVIKFront";
    public const string TOVIK_BACK = "TOVIKBack";
    public const string TOVIK_GOBACK = "TOVIKGoBack";
    public const string TOVIK_GOFRONT = "TOVIKGoFront";
    public const string TOVIK_EXIT = "TOVIKExit";
    public const string TOVIK_DEFAULT = "TOVIKDefault";
    public const string TOVIK_INIT = "TOVIKInit";
    public const string TOVIK_OBSERVER = "TOVIKObserver";
    public const string TOVIK_LOGIN = "TOVIKLogin";
    public const string TOVIK_LOGOUT = "TOVIKLogout";
    public const string TOVIK_UPDATE = "TOVIKUpdate";
    public const string TOVIK_SHARE = "TOVIKShare";
    public const string PAY_LAUNCHER = "TOVIKPayLauncher";
    public const string PAY_ING = "TOVIKPayIng";
    public const string PAY_NOTIFY = "TOVIKPayNotify";
    public const string GAME_LOGIN = "TOVIKGameLogin";
    public const string GAME_PRE = "TOVIKGamePre";
    public const string GAME_ING = "TOVIKGameIng";
    public const string GAME_PAUSE = "TOVIKGamePause";
    public const string GAME_CALCULATE = "TOVIKGameCalculate";
    public const string ITEM_PURCHASE = "TOVIKItemPurchase";
    public const string PV_PRE = "TOVIKPvPre";
    public const string PV_ING = "TOVIKPvIng";
    public const string PV_PAUSE = "TOVIKPvPause";
    public const string PV_CALCULATE = "TOVIKPvCalculate";
}
