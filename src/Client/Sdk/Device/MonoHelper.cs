namespace OtherSDK;

/// <summary>The base of the scene singletons among the bridges to outside services.</summary>
public abstract class MonoSingleton<T> : RootedSingleton<T> where T : MonoSingleton<T>, new();

/// <summary>Runs routines for the bridges, which are mostly static classes.</summary>
public sealed class MonoHelper : MonoSingleton<MonoHelper>;
