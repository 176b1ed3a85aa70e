namespace Courtlark.Match;

/// <summary>One shared instance for the whole program, made on first use.</summary>
public class Singleton<T> : ISingleton where T : class, new()
{
    static T? instance;

    public static T Instance => instance ??= Singletons.Note(new T(), () => instance);

    /// <summary>Forgets the instance; the next use makes a new one.</summary>
    public virtual void Destroy() => instance = null;
}
