namespace Courtlark.Client;

/// <summary>The native side of a desktop: there is none. Calls give no result, and payments are answered as failed so that they end.</summary>
public sealed class AbsentNativeSide : INativeSide
{
    const string PAYMENT_FAILED = "-1";

    public bool IsAvailable => false;

    public NativeObject Create(string className) => new(className);

    public object? Call(NativeObject target, string method, object?[] arguments)
    {
        // The arguments stay out of the log: they hold tokens and signatures.
        Log.Info($"Native call {target}.{method}: not available");
        if (method is "AliPay" or "ToloPayReq" && arguments is [.., string receiver, string callback, NativeObject])
            OtherSDK.MonoHelper.Instance.After(0, () => NativeSide.Answer(receiver, callback, PAYMENT_FAILED), real: true);
        return null;
    }

    /// <summary>Desktops have no runtime permissions, so nothing is withheld.</summary>
    public bool HasPermission(string permission) => true;

    public void RequestPermission(string permission) { }
}
