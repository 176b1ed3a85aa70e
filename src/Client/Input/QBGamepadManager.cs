namespace Courtlark.Client;

/// <summary>Reads a gamepad that is paired with a phone: its state, as the native side reports it.</summary>
public static class QBGamepadManager
{
    public enum KeyCode
    {
        KEY_NONE = -1,
        BTN_A, BTN_B, BTN_X, BTN_Y, BTN_LT, BTN_RT, BTN_LB, BTN_RB, BTN_SELECT, BTN_START, BTN_THUMBL, BTN_THUMBR,
        DPAD_UP, DPAD_DOWN, DPAD_LEFT, DPAD_RIGHT,
        BTN_BACK, BTN_HOME, BTN_MENU, BTN_C, BTN_Z, BTN_M1, BTN_M2, BTN_M3, BTN_M4,
        AXIS_X, AXIS_Y, AXIS_Z, AXIS_RZ, DPAD_THUMBSTICK_L, DPAD_THUMBSTICK_R, DPAD_CROSS_KEY,
    }

    /// <summary>Applies to |x| + |y|.</summary>
    const float DEAD_ZONE = 0.2f;

    public static Action<bool>? OnConnectStateChange;

    /// <summary>Gets the key that is held now, so a release comes as <see cref="KeyCode.KEY_NONE"/>.</summary>
    public static Action<KeyCode, bool>? OnButtonChanged;

    public static bool IsConnect { get; private set; }

    /// <summary>The one key that is held.</summary>
    public static KeyCode Code { get; private set; }
    public static float AxisX { get; private set; }
    public static float AxisY { get; private set; }

    public static void ConnectGamepad() => Tovik.AndroidConnector.ConnectGamepad();
    public static void DisconnectGamepad() => Tovik.AndroidConnector.DisconnectGamepad();

    public static void OnQBGamepadConnect(bool isConnect)
    {
        IsConnect = isConnect;
        OnQBGamepadButtonChanged((int)KeyCode.KEY_NONE, false);
        OnQBGamepadAxisChanged(true, 0, 0);
        OnConnectStateChange?.Invoke(IsConnect);
    }

    public static void OnQBGamepadButtonChanged(int code, bool press)
    {
        Code = press ? (KeyCode)code : KeyCode.KEY_NONE;
        OnButtonChanged?.Invoke(Code, press);
    }

    /// <summary>The right stick is ignored.</summary>
    public static void OnQBGamepadAxisChanged(bool left, float x, float y)
    {
        if (left)
            (AxisX, AxisY) = MathF.Abs(x) + MathF.Abs(y) > DEAD_ZONE ? (x, y) : (0, 0);
    }
}
