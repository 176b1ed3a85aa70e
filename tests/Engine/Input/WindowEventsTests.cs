using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Courtlark.Engine.Tests;

/// <summary>Events that the system sends to the window, all of them before the next frame has a chance to run.</summary>
public sealed unsafe class WindowEventsTests() : EngineTest(window: true)
{
    [Fact]
    public void Clicks_of_no_length_arrive_after_a_hang()
    {
        for (var click = 0; click < 5; click++)
        {
            Press(100 + click, 200, true);
            Press(100 + click, 200, false);
        }

        var seen = new List<string>();
        for (var frame = 0; frame < 12; frame++)
        {
            Step();
            seen.AddRange(Input.Touches.Select(touch => $"{touch.Phase} {touch.Position.X}"));
        }
        Assert.Equal(["Began 100", "Ended 100", "Began 101", "Ended 101", "Began 102", "Ended 102", "Began 103", "Ended 103", "Began 104", "Ended 104"], seen);
    }

    [Fact]
    public void A_finger_points_from_the_lower_left_corner()
    {
        Press(10, 20, true);
        Step();
        Assert.Equal(new Touch(0, new(10, Device.Height - 20), TouchPhase.Began, 1), Assert.Single(Input.Touches));
        Step();
        Assert.Equal(TouchPhase.Stationary, Assert.Single(Input.Touches).Phase);
    }

    [Fact]
    public void Typed_Chinese_arrives_in_order_with_the_keys_that_edit()
    {
        Input.StartTyping(new(10, 10, 200, 30));
        Type("街球");
        PressKey(SDL_Keycode.SDLK_BACKSPACE);
        Type("灯山 Lantern");
        Step();

        Assert.Equal("街球|Backspace|灯山 Lantern", string.Join('|', Input.Keystrokes.Select(stroke => stroke.Text != "" ? stroke.Text : stroke.Key.ToString())));
        Assert.True(Input.Down(Key.Backspace) && Input.Up(Key.Backspace));
        Step();
        Assert.Empty(Input.Keystrokes);
    }

    [Fact]
    public void Minimising_and_closing_are_told()
    {
        var told = new List<string>();
        App.Paused += paused => told.Add(paused ? "paused" : "back");
        App.Quitting += () => told.Add("quitting");
        Push(new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED } });
        Push(new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_RESTORED } });
        Push(new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED } });
        App.Run();
        Assert.Equal(["paused", "back", "quitting"], told);
    }

    [Fact]
    public void A_gamepad_comes_leans_and_goes()
    {
        SDL_INIT_INTERFACE(out SDL_VirtualJoystickDesc description);
        (description.type, description.naxes, description.nbuttons) = ((ushort)SDL_JoystickType.SDL_JOYSTICK_TYPE_GAMEPAD, 6, 15);
        var id = SDL_AttachVirtualJoystick(&description);
        Assert.NotEqual(default, id);
        Step(2);
        Assert.Equal(2, Input.Pads.Count);

        var stick = SDL_OpenJoystick(id);
        SDL_SetJoystickVirtualAxis(stick, 0, 32767);
        SDL_SetJoystickVirtualAxis(stick, 1, -16384);
        SDL_SetJoystickVirtualButton(stick, 1, true);
        Step(2);
        Assert.Equal((1, 0.5f), (Input.Axis("Horizontal"), MathF.Round(Input.Axis("Vertical"), 2)));
        Assert.True(Input.Held(Key.Pad1));

        SDL_CloseJoystick(stick);
        SDL_DetachVirtualJoystick(id);
        Step(2);
        Assert.Equal(["Keyboard"], Input.Pads);
        Assert.False(Input.Held(Key.Pad1) || Input.Axis("Horizontal") != 0);
    }

    static void Press(float x, float y, bool down) => Push(new()
    {
        button = new()
        {
            type = down ? SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN : SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP,
            button = 1,
            down = down,
            x = x,
            y = y,
        },
    });

    static void PressKey(SDL_Keycode key)
    {
        Push(new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = key, down = true } });
        Push(new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_UP, key = key } });
    }

    static void Type(string text) =>
        Push(new() { text = new() { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, text = (byte*)Marshal.StringToCoTaskMemUTF8(text) } });

    static void Push(SDL_Event e) => Assert.True(SDL_PushEvent(&e));
}
