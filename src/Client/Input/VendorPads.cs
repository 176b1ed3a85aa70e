namespace Courtlark.Client;

/// <summary>Presses the display's buttons for gamepads that a vendor's library reads; all others use the buttons' hot keys.</summary>
public sealed class VendorPads : Component
{
    readonly bool[] _gamepadButtonState = new bool[2];
    StatisticsBoard figures = null!;
    QuickMessages messages = null!;

    protected override void OnCreated() =>
        (figures, messages) = (Object.GetBelow<StatisticsBoard>(inactive: true)!, Object.GetBelow<QuickMessages>(inactive: true)!);

    protected override void OnEnabled() => QBGamepadManager.OnButtonChanged += OnGamepadButton;
    protected override void OnDisabled() => QBGamepadManager.OnButtonChanged -= OnGamepadButton;

    void OnGamepadButton(QBGamepadManager.KeyCode button, bool pressed)
    {
        switch (button)
        {
            case QBGamepadManager.KeyCode.DPAD_DOWN:
                messages.PressFirst();
                break;
            case QBGamepadManager.KeyCode.DPAD_UP:
                messages.PressSecond();
                break;
            case QBGamepadManager.KeyCode.BTN_LB:
                figures.ToggleShowStatisticsBoard(figures.Object);
                break;
        }
    }

    /// <summary>A GameSir gamepad doesn't report presses, so it is asked each frame, and a held button counts once.</summary>
    protected override void OnFrame()
    {
        var connected = GameSystem.Instance.mEngineFramework is { GameSirEnable: true };
        if (WasPressed(0, "L1"))
            figures.ToggleShowStatisticsBoard(figures.Object);
        if (WasPressed(1, "R1"))
            messages.PressFirst();

        bool WasPressed(int place, string button)
        {
            var before = _gamepadButtonState[place];
            _gamepadButtonState[place] = connected && GameSir.IsHeld(button);
            return !before && _gamepadButtonState[place];
        }
    }
}
