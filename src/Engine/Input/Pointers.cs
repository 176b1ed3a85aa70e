using SDL;

namespace Courtlark.Engine;

/// <summary>The mouse and the fingers on the screen. The mouse's first button is a finger, too.</summary>
static class Pointers
{
    /// <summary>By their numbers in the game, which are used again.</summary>
    static readonly List<SDL_FingerID?> fingers = [];
    static bool mousePressed;

    public static void Forget() => fingers.Clear();

    public static void Read(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Input.Send(new InputEvent(InputKind.Mouse) { Value = Window.Place(e.motion.x, e.motion.y) });
                if (mousePressed)
                    Input.Send(new Touch(0, Window.Place(e.motion.x, e.motion.y), TouchPhase.Moved, 1));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                ReadMouseButton(e.button);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Input.Send(new InputEvent(InputKind.Wheel) { Value = new(e.wheel.x, e.wheel.y) });
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
            case SDL_EventType.SDL_EVENT_FINGER_UP:
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                ReadFinger(e.Type, e.tfinger);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                mousePressed = false;
                break;
        }
    }

    static void ReadMouseButton(in SDL_MouseButtonEvent button)
    {
        // Left, middle, right here; left, right, middle in our numbers.
        var key = button.button switch { 1 => Key.Mouse0, 2 => Key.Mouse2, 3 => Key.Mouse1, 4 => Key.Mouse3, _ => Key.Mouse4 };
        var place = Window.Place(button.x, button.y);
        Input.Send(new InputEvent(InputKind.Mouse) { Value = place });
        Input.Send(key, button.down);
        if (key != Key.Mouse0)
            return;
        mousePressed = button.down;
        Input.Send(new Touch(0, place, button.down ? TouchPhase.Began : TouchPhase.Ended, button.down ? 1 : 0));
    }

    static void ReadFinger(SDL_EventType type, in SDL_TouchFingerEvent finger)
    {
        var id = finger.fingerID;
        var number = fingers.IndexOf(id);
        if (type == SDL_EventType.SDL_EVENT_FINGER_DOWN && number < 0)
        {
            number = fingers.IndexOf(null);
            if (number < 0)
            {
                number = fingers.Count;
                fingers.Add(null);
            }
            fingers[number] = id;
        }
        if (number < 0)
            return;
        var phase = type switch
        {
            SDL_EventType.SDL_EVENT_FINGER_DOWN => TouchPhase.Began,
            SDL_EventType.SDL_EVENT_FINGER_MOTION => TouchPhase.Moved,
            SDL_EventType.SDL_EVENT_FINGER_UP => TouchPhase.Ended,
            _ => TouchPhase.Cancelled,
        };
        if (phase is TouchPhase.Ended or TouchPhase.Cancelled)
            fingers[number] = null;
        Input.Send(new Touch(number, new(finger.x * Window.Width, (1 - finger.y) * Window.Height), phase, finger.pressure));
    }
}
