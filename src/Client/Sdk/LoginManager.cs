namespace Courtlark.Client;

public sealed class LoginManager : Singleton<LoginManager>
{
    public void SetTouchEnable(bool enable) { }
    public void OnApplicationPause(bool paused) { }
    public string GetAreaId() => "1";
}
