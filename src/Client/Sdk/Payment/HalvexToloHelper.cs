/*
 * Takes its calls through one shared instance and returns without acting on them.
 */
namespace HalvexSDK;

// TODO
public sealed class HalvexToloHelper : MonoSingleton<HalvexToloHelper>
{
    public void Init(string appId, string universalLink) { }
    public void LaunchMiniProgram(string userName, string path, string type, string extraData) { }
}
