namespace Courtlark.Client;

/// <summary>
/// The one seam to native code: the Android activity, Java helper classes and the publisher's adapter library.
/// Answers come back later through <see cref="NativeSide.Answer"/>. An exception of the native code reaches the caller.
/// </summary>
public interface INativeSide
{
    /// <summary>False: calls reach nobody, so a caller that waits for an answer should give up at once.</summary>
    bool IsAvailable { get; }

    /// <summary>A new Java object, made by its constructor without arguments.</summary>
    NativeObject Create(string className);

    /// <summary>Arguments are texts, numbers, truth values, bytes, native objects and listeners (delegates). Null when there is no result.</summary>
    object? Call(NativeObject target, string method, object?[] arguments);

    bool HasPermission(string permission);
    void RequestPermission(string permission);
}
