namespace Courtlark.Client;

/// <summary>Appointments for a next match together.</summary>
public sealed class AppointMsgHandle : Singleton<AppointMsgHandle>
{
    public readonly Queue<Queue<UserInfo>> overMatchMsgQueue = [];

    public void AppointorOverMatchTips(Queue<UserInfo> users, AppointmentOperationType type) { }
}
