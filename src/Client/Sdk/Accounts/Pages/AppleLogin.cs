namespace HalvexSDK;

/// <summary>The Apple button of a sign-in page. It hides itself where there is no Sign in with Apple.</summary>
public sealed class AppleLogin : Component
{
    /// <summary>Null on desktops.</summary>
    public static IAppleSignIn? Platform { get; set; }

    public void SignInWithApple() => Platform?.SignIn(
        user =>
        {
            Prefs.Set(HalvexCacheKey.AppleUserId, user);
            HalvexLogin.Login(user, user, LoginType.Apple);
        },
        (code, text) => HalvexLog.LogWarning($"Sign in with Apple failed {code} {text}"));

    public void AttemptQuickLogin() => Platform?.QuickSignIn(
        user =>
        {
            if (user != null)
                Prefs.Set(HalvexCacheKey.AppleUserId, user);
        },
        (code, text) => HalvexLog.LogWarning($"Quick Login Failed {code} {text}"));

    protected override void OnStarted()
    {
        if (Platform is not { } apple)
        {
            Object.Active = false;
            return;
        }
        Object.On.Click += _ => SignInWithApple();
        apple.OnRevoked(reason =>
        {
            HalvexLog.Log($"Received revoked callback {reason}");
            Prefs.Delete(HalvexCacheKey.AppleUserId);
        });
        if (Prefs.Has(HalvexCacheKey.AppleUserId))
            apple.GetCredentialState(Prefs.Get(HalvexCacheKey.AppleUserId, ""), OnCredentialState,
                (code, text) => HalvexLog.LogWarning($"Error while trying to get credential state {code} {text}"));
    }

    protected override void OnFrame() => Platform?.Update();

    static void OnCredentialState(AppleCredentialState state)
    {
        if (state is AppleCredentialState.Revoked or AppleCredentialState.NotFound)
            Prefs.Delete(HalvexCacheKey.AppleUserId);
    }
}
