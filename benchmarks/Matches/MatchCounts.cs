using Courtlark.Match;
using vesk.proto.msg.core;

namespace Courtlark.Benchmarks.Matches;

/// <summary>What is seen of one match from outside, step by step, and what its players' records say in the end.</summary>
sealed class MatchCounts
{
    /// <summary>Steps on the same spot after which a player counts as idle.</summary>
    const int PATIENCE = 2000 / ComputerMatch.StepLength;

    public readonly int[] StepsInPhase = new int[(int)MatchState.State.eMax];

    /// <summary>How often a player entered each state, and how many steps he was in it.</summary>
    public readonly int[] Entries = new int[(int)PlayerState.State.eMax + 1];
    public readonly int[] StepsInState = new int[(int)PlayerState.State.eMax + 1];

    public readonly List<(uint Role, int Points, MatchRoleData Data)> Players = [];
    public readonly List<SkillUsageData> Skills = [];
    public int Home, Away, Steps, Possessions, LooseSteps, LongestLoose, LongestStop, IdleSteps, LongestIdle, Fouls;

    public static MatchCounts Play(Mode mode, uint seed, uint[] home, uint[] away)
    {
        var counts = new MatchCounts();
        var match = ComputerMatch.Begin(mode, seed, home, away);
        var turn = new TurnInfo { inputs = { default } };
        var observer = new Observer(match, counts);
        while (!match.IsOver())
        {
            turn.turnID = match.curTurnID + 1;
            turn.inputs[0] = new() { dir = InputDirection.None, cmd = mode.HasPerson ? Mode.Answer(match) : Command.None };
            match.Update(turn);
            // After the opening throw the computer plays for the person.
            if (match is GameMatch_BullFight { homePlayer: { } person } && match.IsInState(MatchState.State.ePlaying)) person.operMode = Player.OperMode.AI;
            observer.Look();
        }
        counts.Home = match.m_homeScore;
        counts.Away = match.m_awayScore;
        counts.Players.AddRange(match.playerMgr.m_Players.Select(player => (player.m_id, (int)player.mStatistics.total_score, player.mStatistics.data)));
        counts.Skills.AddRange(match.playerMgr.m_Players.SelectMany(player => player.mStatistics.skillUsageData.Values));
        return counts;
    }

    sealed class Observer(GameMatch match, MatchCounts counts)
    {
        readonly List<Player> players = match.playerMgr.m_Players;
        readonly PlayerState?[] states = new PlayerState?[match.playerMgr.m_Players.Count];
        readonly IM.Vector3[] places = new IM.Vector3[match.playerMgr.m_Players.Count];
        readonly int[] still = new int[match.playerMgr.m_Players.Count];
        MatchState.State phase;
        Team? attackers;
        int loose, stopped;

        public void Look()
        {
            counts.Steps++;
            var now = match.m_stateMachine.m_curState!.m_eState;
            if (now == MatchState.State.eFoul && phase != now) counts.Fouls++;
            phase = now;
            counts.StepsInPhase[(int)phase]++;
            var isPlaying = phase == MatchState.State.ePlaying;
            stopped = isPlaying || phase is MatchState.State.eOpening or MatchState.State.ePlayerCloseUp or MatchState.State.eTipOff ? 0 : stopped + 1;
            counts.LongestStop = Math.Max(counts.LongestStop, stopped);
            if (!isPlaying) return;

            if (match.m_offenseTeam != attackers) counts.Possessions++;
            attackers = match.m_offenseTeam;
            loose = match.mCurScene.mBall is { m_ballState: BallState.eLoseBall or BallState.eRebound } ? loose + 1 : 0;
            if (loose > 0) counts.LooseSteps++;
            counts.LongestLoose = Math.Max(counts.LongestLoose, loose);
            for (var i = 0; i < players.Count; i++) LookAt(i);
        }

        void LookAt(int i)
        {
            var state = players[i].m_StateMachine.m_curState!;
            if (state != states[i]) counts.Entries[(int)state.m_eState]++;
            states[i] = state;
            counts.StepsInState[(int)state.m_eState]++;

            still[i] = players[i].position == places[i] ? still[i] + 1 : 0;
            places[i] = players[i].position;
            if (still[i] > PATIENCE) counts.IdleSteps++;
            counts.LongestIdle = Math.Max(counts.LongestIdle, still[i]);
        }
    }
}
