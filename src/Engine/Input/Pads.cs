using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Courtlark.Engine;

/// <summary>The gamepads that are plugged in. The game sees them as one.</summary>
static unsafe class Pads
{
    /// <summary>How far a stick may lean while nobody touches it.</summary>
    const float STICK_REST = 0.24f;

    /// <summary>A thumb never pushes exactly straight: a lean to the side is ignored up to this share of the main one.</summary>
    const float STICK_ASIDE = 0.2f;

    static readonly Dictionary<SDL_JoystickID, Gamepad> pads = [];

    sealed record Gamepad(nint Handle, string Name)
    {
        public readonly HashSet<Key> Held = [];
        public Vector2 Stick;
    }

    public static void Close()
    {
        foreach (var pad in pads.Values)
            SDL_CloseGamepad((SDL_Gamepad*)pad.Handle);
        pads.Clear();
    }

    public static void Read(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_GAMEPAD_ADDED:
                Add(e.gdevice.which);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_REMOVED:
                Remove(e.gdevice.which);
                break;
            case SDL_EventType.SDL_EVENT_JOYSTICK_ADDED when !SDL_IsGamepad(e.jdevice.which):
                Log.Error($"'{SDL_GetJoystickNameForID(e.jdevice.which)}' is not known as a gamepad, so the game does not use it."
                    + " Steam or the variable SDL_GAMECONTROLLERCONFIG can tell what its buttons are.");
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_DOWN:
            case SDL_EventType.SDL_EVENT_GAMEPAD_BUTTON_UP:
                ReadButton(e.gbutton);
                break;
            case SDL_EventType.SDL_EVENT_GAMEPAD_AXIS_MOTION:
                ReadStick(e.gaxis);
                break;
        }
    }

    static void Add(SDL_JoystickID id)
    {
        var pad = SDL_OpenGamepad(id);
        if (pad == null || pads.ContainsKey(id))
            return;
        var name = SDL_GetGamepadName(pad) ?? "Gamepad";
        pads[id] = new((nint)pad, name);
        Input.Send(new InputEvent(InputKind.PadAdded) { Text = name });
    }

    /// <summary>Releases what it held, unless another one holds the same.</summary>
    static void Remove(SDL_JoystickID id)
    {
        if (!pads.Remove(id, out var gone))
            return;
        SDL_CloseGamepad((SDL_Gamepad*)gone.Handle);
        foreach (var key in gone.Held.Where(key => !pads.Values.Any(pad => pad.Held.Contains(key))))
            Input.Send(key, false);
        Input.Send(new InputEvent(InputKind.PadRemoved) { Text = gone.Name });
        TellStick();
    }

    static void ReadButton(in SDL_GamepadButtonEvent button)
    {
        var key = Key.Pad0 + button.button;
        if (pads.TryGetValue(button.which, out var pad))
            _ = button.down ? pad.Held.Add(key) : pad.Held.Remove(key);
        Input.Send(key, button.down);
    }

    static void ReadStick(in SDL_GamepadAxisEvent axis)
    {
        if (!pads.TryGetValue(axis.which, out var pad))
            return;
        var value = axis.value / 32767f;
        if (axis.axis == (byte)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTX)
            pad.Stick.X = value;
        else if (axis.axis == (byte)SDL_GamepadAxis.SDL_GAMEPAD_AXIS_LEFTY)
            pad.Stick.Y = -value;
        else
            return;
        TellStick();
    }

    /// <summary>Of several gamepads, the one whose stick is pushed furthest counts.</summary>
    static void TellStick()
    {
        var stick = Vector2.Zero;
        foreach (var pad in pads.Values)
            if (pad.Stick.Length() > Math.Max(stick.Length(), STICK_REST))
                stick = pad.Stick;
        var (across, up) = (Math.Abs(stick.X), Math.Abs(stick.Y));
        if (across < up * STICK_ASIDE)
            stick.X = 0;
        else if (up < across * STICK_ASIDE)
            stick.Y = 0;
        Input.Send(new InputEvent(InputKind.Stick) { Value = stick });
    }
}
