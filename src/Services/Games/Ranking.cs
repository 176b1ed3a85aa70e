namespace Courtlark.Services;

/// <summary>Counts a finished ranked match, which wins or loses a star. Feats fill the scream bar, which buys another star or keeps a player in his sub-grade.</summary>
static class Ranking
{
    /// <summary>Scream points.</summary>
    const uint MVP = 10, TITLE = 5, WINNING_SHOT = 5, FINISHING = 2, PER_STREAK_WIN = 2, MOST_FOR_TEAMWORK = 5;

    /// <summary>Values of is_mvp: the first doubles the points, the second adds half of them, rounded up.</summary>
    const uint WINNING_MVP = 1, LOSING_MVP = 2;

    public static EndQualifyingResp Count(Account account, bool won, GameData line, BoxScore box, Rules rules)
    {
        var standing = account.Ranked;
        var before = rules.SubGradeOf(standing.Score);
        standing.Count(won, line.mvp == 1);
        var normalScore = standing.Score;
        var feats = Feats(line, box, standing.Streak, won);
        account.ScreamScore += line.mvp == 0 ? Sum(feats) : won ? Sum(feats) * 2 : (Sum(feats) * 3 + 1) / 2;

        var after = rules.SubGradeOf(normalScore);
        // The result's dial shows the mark of the sub-grade that the match has led to.
        var isProtected = after.Number < before.Number && Reaches(after.Protection);
        if (isProtected || Reaches(after.FullBar))
        {
            account.ScreamScore -= isProtected ? after.Protection : after.FullBar;
            standing.AddStar();
        }
        return new()
        {
            normal_score = normalScore,
            score = standing.Score,
            scream_score = account.ScreamScore,
            scream_info = feats,
            is_star = rules.IsLegend(standing.Score) ? 1u : 0,
            race_times = standing.Matches,
            win_times = standing.Wins,
            combo_win = standing.Streak,
            max_winning_streak = standing.BestStreak,
            max_history_score = standing.BestScore,
            mvp_times = standing.Mvps,
        };

        bool Reaches(uint mark) => mark > 0 && account.ScreamScore >= mark;
    }

    static ScreamScoreInfo Feats(GameData line, BoxScore box, uint streak, bool won)
    {
        var did = line.raw_mrd ?? new();
        return new()
        {
            is_mvp = line.mvp == 0 ? 0 : won ? WINNING_MVP : LOSING_MVP,
            mvp = line.mvp * MVP,
            score_king = Title(other => other.total_score),
            block_king = Title(other => other.block),
            steal_king = Title(other => other.steal),
            assist_king = Title(other => other.assist),
            rebound_king = Title(other => other.rebound),
            two_win = Streak(2),
            three_win = Streak(3),
            four_win = Streak(4),
            five_win_up = Streak(5),
            not_passive = FINISHING,
            kill_goal = did.kill_goal > 0 ? WINNING_SHOT : 0,
            pick_and_role = Math.Min(did.pick_and_role_times, MOST_FOR_TEAMWORK),
            open_pass = Math.Min(did.open_pass_times, MOST_FOR_TEAMWORK),
        };

        uint Title(Func<GameData, uint> count) => box.Leads(line, count) ? TITLE : 0;
        uint Streak(uint length) => Math.Min(streak, 5) == length ? length * PER_STREAK_WIN : 0;
    }

    static uint Sum(ScreamScoreInfo feats) => feats.mvp + feats.score_king + feats.block_king + feats.steal_king + feats.assist_king + feats.rebound_king
        + feats.two_win + feats.three_win + feats.four_win + feats.five_win_up + feats.not_passive + feats.kill_goal + feats.pick_and_role + feats.open_pass;
}
