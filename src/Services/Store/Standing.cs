namespace Courtlark.Services;

/// <summary>An account's record in one league.</summary>
sealed class Standing
{
    /// <summary>What a victory adds and a defeat takes: one star of a ranked grade.</summary>
    public const uint STAR = 10;

    public uint Score { get; set; }
    public uint BestScore { get; set; }
    public uint Matches { get; set; }
    public uint Wins { get; set; }
    public uint Streak { get; set; }
    public uint BestStreak { get; set; }
    public uint Mvps { get; set; }

    public void Count(bool won, bool wasMvp)
    {
        Matches++;
        Wins += won ? 1u : 0;
        Mvps += wasMvp ? 1u : 0;
        Streak = won ? Streak + 1 : 0;
        BestStreak = Math.Max(BestStreak, Streak);
        if (won)
            AddStar();
        else
            Score -= Math.Min(Score, STAR);
    }

    public void AddStar() => BestScore = Math.Max(BestScore, Score += STAR);
}
