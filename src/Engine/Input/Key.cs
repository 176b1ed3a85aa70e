namespace Courtlark.Engine;

/// <summary>Keys that print have the number of their character; tables and scripts name keys by these numbers.</summary>
public enum Key
{
    None = 0, Backspace = 8, Tab = 9, Return = 13, Escape = 27, Space = 32,
    Quote = 39, Comma = 44, Minus = 45, Period = 46, Slash = 47,
    Digit0 = 48, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    Semicolon = 59, Equal = 61, LeftBracket = 91, Backslash = 92, RightBracket = 93, Backquote = 96,
    A = 97, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z, Delete = 127,
    Up = 273, Down, Right, Left, Insert, Home, End, PageUp, PageDown,
    F1 = 282, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    RightShift = 303, LeftShift, RightControl, LeftControl, RightAlt, LeftAlt,

    /// <summary>The left mouse button; it is also a finger.</summary>
    Mouse0 = 323,
    Mouse1, Mouse2, Mouse3, Mouse4,

    /// <summary>A on a gamepad, × on one with shapes. The others follow: B, X, Y, Back, Guide, Start and so on.</summary>
    Pad0 = 350,
    Pad1, Pad2, Pad3, Pad4, Pad5, PadStart, Pad7, Pad8, Pad9, Pad10, PadUp, PadDown, PadLeft, PadRight, Pad15, Pad16, Pad17, Pad18, Pad19,
}
