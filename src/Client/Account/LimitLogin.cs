/*
 * Does nothing: a singleton whose three methods have empty bodies.
 */
namespace Courtlark.Client;

public sealed class LimitLogin : Singleton<LimitLogin>
{
    public void Init() { }
    public void OnUpdate() { }
    public void OnApplicationQuit() { }
}
