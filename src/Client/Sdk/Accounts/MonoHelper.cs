namespace HalvexSDK;

/// <summary>The base of the account SDK's scene singletons.</summary>
public abstract class MonoSingleton<T> : RootedSingleton<T> where T : MonoSingleton<T>, new();

/// <summary>Runs the account SDK's requests, so that they outlive the pages that send them.</summary>
public sealed class MonoHelper : MonoSingleton<MonoHelper>;
