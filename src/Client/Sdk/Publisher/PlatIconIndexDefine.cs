namespace Courtlark.Client;

/// <summary>The icons and links that <see cref="PlatformPrivilegeManager"/> shows or hides, by the publisher's platform.</summary>
public enum PlatIconIndexDefine
{
    One = 1,
    Two,
    Three,
    Four,
    Tandry,
    DataMore,
    LinkEnter,
}
