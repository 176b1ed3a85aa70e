/*
 * Gives the Loader namespace its own name for the singleton of Courtlark.Match.
 */
namespace Loader;

public abstract class Singleton<T> : Courtlark.Match.Singleton<T> where T : class, new();
