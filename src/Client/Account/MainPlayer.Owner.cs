using System.Reflection;

namespace Courtlark.Client;

/// <summary>
/// Makes room for another account, which inherits nothing from the signed-in one: every field goes back to its start value, also one
/// that is added later. The object itself and the subscriptions to it stay, because scripts, screens and message handlers hold them.
/// </summary>
public sealed partial class MainPlayer
{
    /// <summary>The account whose records are here.</summary>
    string? owner;

    /// <summary>The account that the client last asked the platform to let in.</summary>
    string? requested;

    /// <summary>The last account is forgotten before the request leaves: the platform may push mail and activities ahead of its answer.</summary>
    internal void PrepareFor(string account)
    {
        if (requested != null && requested != account)
            ForgetOwner();
        requested = account;
    }

    void BelongTo(string account)
    {
        if (owner != null && owner != account)
            ForgetOwner();
        owner = account;
    }

    void ForgetOwner()
    {
        // The privilege manager keeps copies, which only these two properties reach.
        _isInitialized = false;
        LoginPrivilege = PlatformVipPrivilege = 0;

        foreach (var holder in (IForgettable[])[FriendData.Instance, AppointMsgHandle.Instance])
            holder.Forget();
        var fresh = new MainPlayer();
        foreach (var field in typeof(MainPlayer).GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            if (field.GetValue(this) is IForgettable watched)
                watched.Forget();
            else if (!field.FieldType.IsSubclassOf(typeof(Delegate)) && !field.IsDefined(typeof(OutlivesAccountAttribute)))
                field.SetValue(this, field.GetValue(fresh));
    }
}
