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

    public void NotifyOnBegin() => _listeners.Tell(static listener => listener.OnBegin());

    public void NotifyOnPlayerBuilt(Player player) => _listeners.Tell(player, static (listener, player) => listener.OnPlayerBuilt(player));

    public void NotifyOnMainRoleChanged(string acc_id, Player? prevMainRole, Player curMainRole) =>
        _listeners.Tell(acc_id, prevMainRole, curMainRole,
            static (listener, acc_id, prevMainRole, curMainRole) => listener.OnMainRoleChanged(acc_id, prevMainRole, curMainRole));

    public void NotifyOnScoreChanged(bool isHome, int delta) =>
        _listeners.Tell(isHome, delta, static (listener, isHome, delta) => listener.OnScoreChanged(isHome, delta));

    public void NotifyOnCriticalShoot(bool isMatchOver) =>
        _listeners.Tell(isMatchOver, static (listener, isMatchOver) => listener.OnCriticalShoot(isMatchOver));

    public void NotifyOnSwitchRole() => _listeners.Tell(static listener => listener.OnSwitchRole());

    public void NotifyOnCheckBall() => _listeners.Tell(static listener => listener.OnCheckBall());

    public void NotifyOnEndCheckBall() => _listeners.Tell(static listener => listener.OnEndCheckBall());

    public void NotifyOnSkillFailed(Player player, Command cmd, SkillFailReason reason) =>
        _listeners.Tell(player, cmd, reason, static (listener, player, cmd, reason) => listener.OnSkillFailed(player, cmd, reason));

    public void NotifyOnGhostTrigger(Player player, bool param, Number time) =>
        _listeners.Tell(player, param, time, static (listener, player, param, time) => listener.OnGhostTrigger(player, param, time));

    public void NotifyOnAssumeDefendTarget() => _listeners.Tell(static listener => listener.OnAssumeDefendTarget());

    public void NotifyOnWatchMatchInfoChange(uint homeScore, uint awayScore, string? roome_id) =>
        _listeners.Tell(homeScore, awayScore, roome_id,
            static (listener, homeScore, awayScore, roome_id) => listener.OnWatchMatchInfoChange(homeScore, awayScore, roome_id));

    public void NotifyOnOpen4Point(List<Vector3> pos) => _listeners.Tell(pos, static (listener, pos) => listener.OnOpen4Point(pos));
}
