namespace Courtlark.Client;

/// <summary>The platform's icons and links.</summary>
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
