namespace Courtlark.Client;

/// <summary>Hands on what a clip on its object reports, to scripts and to one listener in code.</summary>
public sealed class AnimationResp : Component
{
    public delegate void RespDel(string text);

    readonly Dictionary<SceneObject, RespDel> cache = [];

    public Action? onFinished { get; set; }
    public RespDel? respDel { get; set; }

    public void AddResp(LuaFunction function, SceneObject who) => Guarded.Run(() =>
    {
        void Relay(string text) => function.Call(text);

        respDel += Relay;
        cache[who] = Relay;
    });

    public void SetResp(Action action, SceneObject? who) => onFinished = action;

    public void RemoveResp(SceneObject who) => respDel -= cache.GetValueOrDefault(who);

    public void OnResp(string text)
    {
        if (cache.Count > 0)
            respDel?.Invoke(text);
    }

    public void _OnResp() => onFinished?.Invoke();
}
