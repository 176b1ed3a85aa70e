namespace Courtlark.Client;

/// <summary>What a player shows when a ball has been won or lost: at once in his face, and with his arms as soon as they are free.</summary>
public sealed class Reaction(PlayerView view)
{
    /// <summary>He grabs after the ball and then holds his head, whatever his legs do.</summary>
    const string ROBBED = "stolen";

    static readonly string[] applause = ["joyFist", "joyArm", "joyClap"];

    /// <summary>Gestures of a player who has blocked a shot.</summary>
    public static readonly string[] PRIDES = ["shout", "wag"];

    /// <summary>Seconds for which a gesture waits until his arms are free.</summary>
    const float PATIENCE = 1.2f;

    readonly Player player = view.player;
    (string Clip, float Left)? owed;

    /// <summary>The ball or his pass has been stolen.</summary>
    public void Rue()
    {
        view.Mood.Show(Face.Gasp, MatchView.MOOD_TIME);
        ShowWithArms(ROBBED);
    }

    /// <summary>A teammate has won the ball.</summary>
    public void Applaud()
    {
        view.Mood.Show(Face.Grin, MatchView.MOOD_TIME);
        // His own block comes first.
        if (owed is not var (clip, _) || !PRIDES.Contains(clip))
            ShowWithArms(view.matchView.Ensemble.Next(applause));
    }

    /// <summary>He has blocked a shot, and celebrates once he stands and isn't after the ball.</summary>
    public void Exult()
    {
        view.Mood.Show(view.Manner.Joys[0], MatchView.MOOD_TIME);
        ShowWithArms(view.matchView.Ensemble.Next(PRIDES));
    }

    void ShowWithArms(string clip) => owed = (clip, PATIENCE);

    /// <summary>His next move needs his arms.</summary>
    public void End()
    {
        owed = null;
        if (!view.IsOnErrand)
            view.animView?.Gesture(null);
    }

    public void Update(float deltaTime)
    {
        if (owed is not var (clip, left) || IsAfterBall)
            return;
        owed = left > deltaTime ? (clip, left - deltaTime) : null;
        if (!HasArmsFree)
            return;
        owed = null;
        view.animView?.Gesture(clip);
    }

    bool HasArmsFree => player is { m_bOnGround: true, m_bWithBall: false } && !view.IsOnErrand
        && player.CurState() is PlayerState.State.eStand or PlayerState.State.eRun or PlayerState.State.eRush or PlayerState.State.eDefense
            or PlayerState.State.eCrossOver or PlayerState.State.eKnocked or PlayerState.State.eBlock or PlayerState.State.eBlocked or PlayerState.State.eShoot;

    /// <summary>A loose ball is near him, or he is the nearest to it: it matters more than a gesture.</summary>
    bool IsAfterBall => view.matchView.ballView is { IsLoose: true, SeenAt: var ball }
        && (GameUtils.HorizonalDistance(view.Feet, ball) < Waiting.NEAR_LOOSE_BALL || view.IsNearestTo(ball));
}
