using System.Collections.Concurrent;

namespace Courtlark.Match;

/// <summary>Something of which the program has one.</summary>
interface ISingleton
{
    void Destroy();
}

/// <summary>Knows every class that has used <see cref="Singleton{T}"/>, so that a program can end and start again within one process.</summary>
public static class Singletons
{
    static readonly ConcurrentDictionary<Type, Func<object?>> instances = [];

    /// <summary>Destroys all, also those that the destruction of another makes anew.</summary>
    public static void DestroyAll()
    {
        const int MOST_ROUNDS = 4;
        for (var round = 0; round < MOST_ROUNDS; round++)
            foreach (var current in instances.Values)
                (current() as ISingleton)?.Destroy();
    }

    internal static T Note<T>(T instance, Func<object?> current)
    {
        instances[typeof(T)] = current;
        return instance;
    }
}
