namespace Courtlark.Engine;

public sealed class Bundle : EngineObject
{
    public static Bundle? Open(string file) => default!;
    public static Bundle? Open(byte[] bytes) => default!;
    public bool IsOpen => default!;
    public T? Load<T>(string name) where T : class => default!;
    public List<T> LoadAll<T>() where T : class => default!;
    public void Close(bool destroyLoaded) { }
    public IReadOnlyList<string> NeedsOf(string bundle) => default!;
}
