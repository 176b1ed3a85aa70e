namespace Courtlark.Client.Tests;

public sealed class InputManagerTests : ClientTest
{
    readonly InputManager input = new();

    sealed class Listener(bool lets) : InputManager.IListener
    {
        public readonly List<string> Heard = [];

        void Hear(string what, ref bool passThrough)
        {
            Heard.Add(what);
            passThrough = lets;
        }

        public void OnPress(int touchId, Vector2 point, bool down, ref bool passThrough) => Hear($"press {touchId}", ref passThrough);
        public void OnClick(int touchId, Vector2 point, ref bool passThrough) => Hear($"click {point.X}", ref passThrough);
        public void OnDrag(int touchId, Vector2 point, Vector2 delta, ref bool passThrough) => Hear($"drag {delta.X}", ref passThrough);
        public void OnDragEnd(int touchId) => Heard.Add("end");
    }

    void Touch(float x, TouchPhase phase)
    {
        Input.Send(new Touch(0, new(x, 100), phase));
        Step();
        input.Update(null);
    }

    [Theory]
    [InlineData(110, "press 0,click 110")]
    [InlineData(111, "press 0,drag 11,end")]
    public void A_finger_clicks_until_it_has_moved_far_enough_to_drag(float x, string expected)
    {
        var listener = new Listener(lets: true);
        input.AddListener(listener);
        input.AddListener(listener);
        Touch(100, TouchPhase.Began);
        Touch(x, TouchPhase.Moved);
        Touch(x, TouchPhase.Ended);
        Assert.Equal(expected, string.Join(",", listener.Heard));
    }

    [Fact]
    public void A_tap_after_a_drag_that_was_broken_off_is_a_click()
    {
        var listener = new Listener(lets: true);
        input.AddListener(listener);
        Touch(100, TouchPhase.Began);
        Touch(150, TouchPhase.Moved);
        Touch(150, TouchPhase.Cancelled);
        Touch(200, TouchPhase.Began);
        Touch(200, TouchPhase.Ended);
        Assert.Equal(["press 0", "click 200"], listener.Heard[^2..]);
    }

    [Fact]
    public void Who_keeps_an_event_keeps_all_but_the_end_of_a_drag()
    {
        Listener first = new(lets: false), second = new(lets: true);
        input.AddListener(first);
        input.AddListener(second);
        Touch(100, TouchPhase.Began);
        Touch(150, TouchPhase.Moved);
        Touch(150, TouchPhase.Ended);
        Assert.Equal(["press 0", "drag 50", "end"], first.Heard);
        Assert.Equal(["end"], second.Heard);
    }

    [Fact]
    public void A_key_whose_button_has_lost_its_command_counts_again_once_it_has_been_up()
    {
        var controller = new SceneObject { Active = false }.Add<UController>();
        Assert.Equal([true, true, false, false, true], ((Action?[])[() => Input.Send(Key.Pad0, true), null, () => input.Release(0), null, PressAgain]).Select(IsPressedAfter));

        bool IsPressedAfter(Action? change)
        {
            change?.Invoke();
            Step();
            input.Update(controller);
            return input.CmdBtnClicked[0];
        }

        void PressAgain()
        {
            Input.Send(Key.Pad0, false);
            IsPressedAfter(null);
            Input.Send(Key.Pad0, true);
        }
    }

    [Fact]
    public void A_gamepad_that_is_used_takes_the_place_of_the_screen()
    {
        var controller = new SceneObject { Active = false }.Add<UController>();
        QBGamepadManager.OnQBGamepadConnect(true);
        QBGamepadManager.OnQBGamepadButtonChanged((int)QBGamepadManager.KeyCode.BTN_RT, true);
        QBGamepadManager.OnQBGamepadAxisChanged(true, 0.1f, 0.1f);
        input.Update(controller);
        Assert.Equal([false, true, false, false, false, false], input.CmdBtnClicked);
        Assert.Equal(default, input.HvDirection);
        QBGamepadManager.OnQBGamepadAxisChanged(true, 0.15f, 0.1f);
        input.Update(controller);
        Assert.Equal(new(0.15f, -0.1f), input.HvDirection);

        // Once it is unplugged, other devices count again.
        QBGamepadManager.OnQBGamepadConnect(false);
        Input.Send(Key.Pad0, true);
        Step();
        input.Update(controller);
        Assert.Equal([true, false, false, false, false, false], input.CmdBtnClicked);
    }
}
