namespace HalvexSDK;

/// <summary>Ways to sign in, as the account service numbers them.</summary>
public enum LoginType
{
    PhoneNum = 1,
    Email = 2,
    Apple = 3,
    Google = 4,
    Facebook = 5,
    Guest = 30,
    Account = 31,
}

/// <summary>Kinds of the account SDK's sign-in pages.</summary>
public enum CurrentLoginType
{
    OneKey = 1,
    PhoneNum = 2,
    Account = 3,
    Guest = 4,
}
