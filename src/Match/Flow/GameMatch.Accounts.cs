namespace Courtlark.Match;

/// <summary>The match: the accounts that take part, whom each controls, and who has lost his link.</summary>
public partial class GameMatch
{
    public class Account(string acc_id)
    {
        public readonly string acc_id = acc_id;

        /// <summary>The player whom the account controls now.</summary>
        public Player? mainRole;
        public bool isOffline;

        /// <summary>The match time that was left when the account went offline.</summary>
        public Number offlineTime;
    }

    readonly OrderedDictionary<string, Account> _accounts = [];

    /// <summary>Added when it is first asked for.</summary>
    public Account? GetAccount(string? acc_id)
    {
        if (string.IsNullOrEmpty(acc_id))
            return null;
        if (!_accounts.TryGetValue(acc_id, out var account))
            _accounts.Add(acc_id, account = new Account(acc_id));
        return account;
    }

    /// <summary>Whom the account controls now.</summary>
    public Player? GetMainRole(string? acc_id) => Find(acc_id)?.mainRole;

    /// <summary>Adds nothing: views ask every frame.</summary>
    Account? Find(string? acc_id) => acc_id == null ? null : _accounts.GetValueOrDefault(acc_id);

    public void SetMainRole(string acc_id, Player player)
    {
        var account = GetAccount(acc_id);
        if (account == null || account.mainRole == player)
            return;
        var previous = account.mainRole;
        account.mainRole = player;
        Debug.LogFormat("Set main role, acc_id:{0} role:{1}", acc_id, player.m_id);
        NotifyOnMainRoleChanged(acc_id, previous, player);
    }

    public int GetOfflineAccountNum()
    {
        var count = 0;
        foreach (var account in _accounts.Values)
            if (account.isOffline)
                count++;
        return count;
    }

    public bool IsOffline(Player player) => IsOffline(player.m_roleInfo.acc_id);
    public bool IsOffline(string? acc_id) => Find(acc_id) is { isOffline: true };

    /// <summary>The account goes on with another player of the same side.</summary>
    public virtual void SwitchMainrole(Player? target)
    {
        if (target == null || target.isNPC)
            return;
        var acc_id = target.m_roleInfo.acc_id;
        var account = GetAccount(acc_id);
        var previous = account?.mainRole;
        if (account == null || previous == target)
            return;
        if (previous != null && previous.m_team.m_side != target.m_team.m_side)
            return;

        target.operMode = account.isOffline ? Player.OperMode.AI : Player.OperMode.Input;
        if (previous != null)
        {
            if (previous.m_inputDispatcher != null)
                target.m_inputDispatcher?.TransmitUncontrolInfo(previous.m_inputDispatcher);
            previous.operMode = Player.OperMode.AI;
            Debug.LogFormat("SwitchMainRole, Prev: {0} {1}", acc_id, previous);
        }
        SetMainRole(acc_id!, target);
        Debug.LogFormat("SwitchMainRole, Cur: {0} {1} {2}", acc_id, target.m_team.m_side, target.m_id);
    }

    /// <summary>Puts every player under the control of his account or of the computer.</summary>
    public void InitPlayerStatus()
    {
        foreach (var player in playerMgr.m_Players)
        {
            player.m_StateMachine.SetState(PlayerState.State.eNone, true);
            if (player.isNPC)
                player.operMode = Player.OperMode.AI;
            else if (GetMainRole(player.m_roleInfo.acc_id) is not { } mainRole)
                SwitchMainrole(player);
            else
                player.operMode = player == mainRole && !IsOffline(player) ? Player.OperMode.Input : Player.OperMode.AI;
        }
    }

    public void HandleOffline(string acc_id)
    {
        if (!m_config.isPVP || GetAccount(acc_id) is not { } account)
            return;
        account.isOffline = true;
        account.offlineTime = m_gameTime.remainingTime;
        if (account.mainRole is { } player)
        {
            player.operMode = Player.OperMode.AI;
            Debug.LogFormat("PVP player taking over, {0} {1}", player.m_team.m_side, player.m_id);
        }
        if (!HasOfflineLimit)
            return;
        if (GetOfflineAccountNum() == 2 || m_gameTime.m_bOverTime)
            GameOver();
        else
            m_gameTime.OnOffline();
    }

    public virtual void HandReconnect(string acc_id)
    {
        if (GetAccount(acc_id) is not { } account)
            return;
        if (account.mainRole is { } player)
        {
            player.operMode = Player.OperMode.Input;
            Debug.LogFormat("PVP player reconnect, {0}", player.m_id);
        }
        account.isOffline = false;
        if (HasOfflineLimit)
            m_gameTime.OnReconnect();
    }

    /// <summary>How a player counts as having left the match.</summary>
    public virtual ExitMatchType GetExitType(Player player)
    {
        var offline = !player.isNPC && IsOffline(player);
        if (IsPresent(m_homeTeam) && IsPresent(m_awayTeam))
            return offline ? ExitMatchType.EMT_OFFLINE_END : ExitMatchType.EMT_END;
        if (m_gameTime.elapsedTime < m_gameTime.awardTime)
            return ExitMatchType.EMT_BLANK;
        return offline ? ExitMatchType.EMT_OFFLINE : ExitMatchType.EMT_OTHER;
    }

    bool IsPresent(Team team)
    {
        foreach (var member in team.m_members)
            if (!member.isNPC || !IsOffline(member))
                return true;
        return false;
    }
}
