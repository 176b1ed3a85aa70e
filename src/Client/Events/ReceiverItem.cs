namespace Courtlark.Client;

/// <summary>One receiver of a <see cref="SignalSender"/>.</summary>
public sealed class ReceiverItem
{
    public SceneObject? receiver;

    /// <summary>The method that is called on each of the receiver's components that has it.</summary>
    public string action = "OnSignal";

    /// <summary>Seconds of game time.</summary>
    public float delay;

    public IEnumerator<Wait> SendWithDelay(Component sender)
    {
        yield return Wait.Seconds(delay);
        if (receiver != null)
        {
            Log.Warning($"signal receiver is {receiver.Name}");
            receiver.Send(action);
        }
        else
            Log.Warning($"No receiver of signal \"{action}\" on object {sender.Name} ({sender.GetType().Name})");
    }
}
