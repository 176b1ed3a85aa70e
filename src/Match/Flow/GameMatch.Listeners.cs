namespace Courtlark.Match;

public partial class GameMatch
{
    /// <summary>What the views, the sound and the players' buffs hear of a match.</summary>
    public interface IListener
    {
        void OnBegin() { }
        void OnPlayerBuilt(Player player) { }
        void OnMainRoleChanged(string acc_id, Player? prevMainRole, Player curMainRole) { }
        void OnScoreChanged(bool isHome, int delta) { }
        void OnCriticalShoot(bool isMatchOver) { }
        void OnSwitchRole() { }
        void OnCheckBall() { }
        void OnEndCheckBall() { }
        void OnSkillFailed(Player player, Command cmd, SkillFailReason reason) { }

        /// <param name="param">True when the effect starts, false when it stops.</param>
        /// <param name="time">Seconds until then.</param>
        void OnGhostTrigger(Player player, bool param, Number time) { }
        void OnAssumeDefendTarget() { }
        void OnWatchMatchInfoChange(uint homeScore, uint awayScore, string? roome_id) { }
        void OnOpen4Point(List<Vector3> pos) { }
        void OnIn4PointRange(bool isIn, int index) { }
    }

    readonly ListenerList<IListener> _listeners = new();

    public void AddListener(IListener? listener, int priority = 0) => _listeners.Add(listener, priority);
    public void RemoveListener(IListener? listener) => _listeners.Remove(listener);

    public void NotifyOnBegin()
    {
        foreach (var listener in _listeners) listener.OnBegin();
    }

    public void NotifyOnPlayerBuilt(Player player)
    {
        foreach (var listener in _listeners) listener.OnPlayerBuilt(player);
    }

    public void NotifyOnMainRoleChanged(string acc_id, Player? prevMainRole, Player curMainRole)
    {
        foreach (var listener in _listeners) listener.OnMainRoleChanged(acc_id, prevMainRole, curMainRole);
    }

    public void NotifyOnScoreChanged(bool isHome, int delta)
    {
        foreach (var listener in _listeners) listener.OnScoreChanged(isHome, delta);
    }

    public void NotifyOnCriticalShoot(bool isMatchOver)
    {
        foreach (var listener in _listeners) listener.OnCriticalShoot(isMatchOver);
    }

    public void NotifyOnSwitchRole()
    {
        foreach (var listener in _listeners) listener.OnSwitchRole();
    }

    public void NotifyOnCheckBall()
    {
        foreach (var listener in _listeners) listener.OnCheckBall();
    }

    public void NotifyOnEndCheckBall()
    {
        foreach (var listener in _listeners) listener.OnEndCheckBall();
    }

    public void NotifyOnSkillFailed(Player player, Command cmd, SkillFailReason reason)
    {
        foreach (var listener in _listeners) listener.OnSkillFailed(player, cmd, reason);
    }

    public void NotifyOnGhostTrigger(Player player, bool param, Number time)
    {
        foreach (var listener in _listeners) listener.OnGhostTrigger(player, param, time);
    }

    public void NotifyOnAssumeDefendTarget()
    {
        foreach (var listener in _listeners) listener.OnAssumeDefendTarget();
    }

    public void NotifyOnWatchMatchInfoChange(uint homeScore, uint awayScore, string? roome_id)
    {
        foreach (var listener in _listeners) listener.OnWatchMatchInfoChange(homeScore, awayScore, roome_id);
    }

    public void NotifyOnOpen4Point(List<Vector3> pos)
    {
        foreach (var listener in _listeners) listener.OnOpen4Point(pos);
    }
}
