namespace Courtlark.Match;

/// <summary>One instance of a class for the whole program, made on first use.</summary>
public class Singleton<T> : ISingleton where T : class, new()
{
    static T? instance;

    public static T Instance => instance ??= Singletons.Note(new T(), () => instance);

    /// <summary>Forgets the instance; the next use makes a new one.</summary>
    public virtual void Destroy() => instance = null;
}
