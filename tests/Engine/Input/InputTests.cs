namespace Courtlark.Engine.Tests;

public sealed class InputTests : EngineTest
{
    [Fact]
    public void Fingers_move_once_a_frame_and_keep_their_numbers()
    {
        Input.Send(new Touch(0, new(1, 1), TouchPhase.Began));
        Input.Send(new Touch(1, new(5, 5), TouchPhase.Began));
        Step();
        Input.Send(new Touch(0, new(2, 1), TouchPhase.Moved));
        Input.Send(new Touch(0, new(3, 1), TouchPhase.Moved));
        Input.Send(new Touch(1, new(5, 5), TouchPhase.Cancelled));
        Step();
        Assert.Equal([new(0, new(3, 1), TouchPhase.Moved), new(1, new(5, 5), TouchPhase.Cancelled)], Input.Touches);
        Step();
        Assert.Equal([new(0, new(3, 1), TouchPhase.Stationary)], Input.Touches);
    }

    [Fact]
    public void A_key_pressed_and_released_within_a_frame_is_seen()
    {
        Input.Send(Key.J, true);
        Input.Send(Key.J, false);
        Step();
        Assert.True(Input.Down(Key.J) && Input.Held(Key.J) && Input.Up(Key.J));
        Step();
        Assert.False(Input.Down(Key.J) || Input.Held(Key.J) || Input.Up(Key.J));
    }

    [Fact]
    public void A_key_pressed_again_within_a_frame_is_let_go_between()
    {
        Input.Send(Key.J, true);
        Step(2);
        Input.Send(Key.J, false);
        Input.Send(Key.J, true);
        Step();
        Assert.True(Input.Up(Key.J) && !Input.Held(Key.J));
        Step();
        Assert.True(Input.Down(Key.J));
    }

    [Fact]
    public void Keys_lean_the_axes()
    {
        Input.Send(Key.A, true);
        Input.Send(Key.Up, true);
        Step(2);
        Assert.Equal((-1, 1), (Input.Axis("Horizontal"), Input.Axis("Vertical")));
        Input.Send(Key.D, true);
        Step();
        Assert.Equal(0, Input.Axis("Horizontal"));
    }
}
