namespace Courtlark.Client;

/// <summary>Sends each of its receivers a message by name, each after its own delay.</summary>
public sealed class SignalSender
{
    public bool onlyOnce;
    public ReceiverItem[] receivers = [];
    bool hasFired;

    /// <param name="sender">Runs the delays; they end with it.</param>
    public void SendSignals(Component sender)
    {
        if (hasFired && onlyOnce)
            return;
        foreach (var item in receivers)
            sender.Run(item.SendWithDelay(sender));
        hasFired = true;
    }
}
