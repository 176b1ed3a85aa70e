using Courtlark.Services;

namespace Courtlark.Client.Tests;

/// <summary>A player who opens a room and plays its match, by keys alone.</summary>
public abstract class RoomTest : KeyboardTest
{
    protected const string HALL = "UIHall(Clone)", ROOM = "UIRoom(Clone)", RESULT = "UIChallengeResult(Clone)";

    protected static Client Client => GameSystem.Instance.mClient!;

    protected override ServiceOptions Configure(ServiceOptions options) => options.WithMatchesOf(seconds: 10);

    protected void OpenRoom(string mode)
    {
        EnterHall();
        Choose($"{HALL}/Doors/Modes");
        Await(ROOM);
        Choose($"{ROOM}/Body/Modes/Grid/{mode}");
        StepUntil(() => Scenes.Find($"{ROOM}/Body/Home/Seat1/Taken") != null);
    }

    /// <summary>Shoots now and then, since a duel and a tip-off wait for the player.</summary>
    protected void PlayToTheResult()
    {
        StepUntil(() =>
        {
            Input.Send(Key.J, Clock.Frame % 40 < 20);
            return Scenes.Find(RESULT) != null;
        });
        Input.Send(Key.J, false);
        Step(15);
    }
}
