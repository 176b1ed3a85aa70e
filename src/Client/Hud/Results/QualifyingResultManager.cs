/*
 * Turns the account's scores into a queue of steps and plays them one after another, each waiting
 * for the panel animation it starts. The right panel shows the grade, the left one the scream
 * points and feats. OnStarted builds the whole queue before the first step runs, because later
 * steps overwrite the very scores that the choice of steps depends on. A skip stops the sequence
 * and has both panels show their skipped state.
 */
namespace Courtlark.Client;

/// <summary>
/// Plays the two halves of a ranked result in one sequence. The grade can change twice, by the match and by the scream bonus;
/// between the two the account's scores are moved on.
/// </summary>
public sealed class QualifyingResultManager : Component
{
    public enum Step
    {
        GENERATE_STAR,
        MOVE_STAR,
        SHOW_PROCESS,
        PLAY_DAN,
        PROTECT_DAN,
        UPGRADE_FORUPDATE_DATA,
        PLAY_ACHIVE_LIST,
        ADD_STAR_FORREDUCE,
        REMOVE_STAR_FORREDUCE,
        SHOW_ALL,
        SHOW_BTNS,
        SHOW_MVP,
    }

    const string OPEN_CLIP = "ScreamResultEffect";
    const float OPEN_TIME = 0.3f;

    UIQualifyingResultPanel _rightPanel = null!;
    UIScreamScoreResultPanel _leftPanel = null!;
    ClipPlayer _openAnimation = null!;
    Queue<Step> _animQueue = [];
    /// <summary>
    /// Set by PROTECT_DAN and not reset, so the SHOW_PROCESS queued after it plays in protect mode.
    /// </summary>
    bool _isProectMode;

    static MainPlayer Account => MainPlayer.Instance;

    protected override void OnCreated()
    {
        _rightPanel = Object.Need<UIQualifyingResultPanel>();
        _leftPanel = Object.Need<UIScreamScoreResultPanel>("Window/Middle/Dial/UIScreamScoreResultPanel");
        _openAnimation = Object.Need<ClipPlayer>("Window/Middle");
    }

    /// <summary>The grade panel must have started: it stands before this component in the template.</summary>
    protected override void OnStarted()
    {
        _animQueue = new(_BuildAnimationQueue());
        Run(PlayAnimation());
        _rightPanel.ClickSkipCallBack = ClickSkipAnimation;
        if (ADManager.Instance.isWatchAd)
            _rightPanel.OnContiuneClick(Object.Need("Window/Middle/Grid/1"));
    }

    /// <summary>A bonus that makes up for a lost sub-section is shown as protection; any other as a star that the dial makes.</summary>
    internal static IEnumerable<Step> _BuildAnimationQueue()
    {
        var ladder = GameSystem.Instance.qualifyingNewerConfig;
        var (before, score) = (Account.QualifyingNewerPreScore, Account.QualifyingNewerScore);
        var hasBonus = score < Account.QualifyingNewerScoreAfterScream;
        // Example: 40 before the match, 30 after it and 40 with the bonus count as protected if
        // the grade at 30 has a lower sub_section than the one at 40. If either score has no
        // grade, the comparison with null is false and the ordinary star is shown.
        var isProtected = hasBonus && before >= score && ladder.GetGrade(score)?.sub_section < ladder.GetGrade(before)?.sub_section;

        List<Step> steps = [isProtected ? Step.REMOVE_STAR_FORREDUCE : Step.PLAY_DAN, Step.SHOW_ALL, Step.PLAY_ACHIVE_LIST];
        if (isProtected)
            steps.Add(Step.PROTECT_DAN);
        if (Account.QualifyingNewerScreamInfo is { is_mvp: not 0 })
            steps.Add(Step.SHOW_MVP);
        // The data step stands between the two grade changes: steps before it see the scores of
        // the match, steps after it those of the bonus. It is queued without a bonus too.
        steps.AddRange(Step.SHOW_PROCESS, Step.UPGRADE_FORUPDATE_DATA);
        if (isProtected)
            steps.Add(Step.ADD_STAR_FORREDUCE);
        else if (hasBonus)
            steps.AddRange(Step.GENERATE_STAR, Step.SHOW_PROCESS, Step.MOVE_STAR, Step.PLAY_DAN);
        return [.. steps, Step.SHOW_BTNS];
    }

    IEnumerator<Wait> PlayAnimation()
    {
        while (_animQueue.TryDequeue(out var step))
            yield return Wait.Until(PlayAnimationByStep(step));
    }

    IEnumerator<Wait> PlayAnimationByStep(Step step)
    {
        switch (step)
        {
            case Step.GENERATE_STAR:
                // Replaces the value that UPGRADE_FORUPDATE_DATA has just stored, so the second
                // SHOW_PROCESS runs with a previous scream score of 0.
                Account.QualifyingNewerPreScreamScore = 0;
                yield return Wait.Until(_leftPanel.GenerateStarAnimtion());
                break;
            case Step.MOVE_STAR:
                yield return Wait.Until(_leftPanel.MoveStarAnimtion(_rightPanel.GetEmpetStarPostion()));
                break;
            case Step.SHOW_PROCESS:
                yield return Wait.Until(_leftPanel.PlayScoreProcessAnimation(_isProectMode));
                break;
            case Step.PLAY_DAN:
                yield return Wait.Until(_rightPanel.PlayDanAnimation());
                break;
            case Step.PROTECT_DAN:
                Account.QualifyingNewerPreScreamScore = 0;
                _isProectMode = true;
                yield return Wait.Until(_leftPanel.PlayProtecdAnimation());
                break;
            case Step.UPGRADE_FORUPDATE_DATA:
                // The order matters, as each score must be read before it is overwritten. Scores
                // of 30, 40 and 50 become 40, 50 and 50; with the first two lines swapped, the
                // previous score would be 50 as well and the bonus would show no change.
                Account.QualifyingNewerPreScore = Account.QualifyingNewerScore;
                Account.QualifyingNewerScore = Account.QualifyingNewerScoreAfterScream;
                Account.QualifyingNewerPreScreamScore = Account.QualifyingNewerScreamScore;
                yield return Wait.Frame;
                break;
            case Step.PLAY_ACHIVE_LIST:
                yield return Wait.Until(_leftPanel.PlayAchivementListAnimation());
                yield return Wait.Until(_leftPanel.ShowRoleRankInfo());
                break;
            case Step.ADD_STAR_FORREDUCE:
                yield return Wait.Until(_rightPanel.AddStarForReduceDan());
                _leftPanel.RefreshScreamPanel();
                break;
            case Step.REMOVE_STAR_FORREDUCE:
                yield return Wait.Until(_rightPanel.RemoveStarForReduceDan());
                break;
            case Step.SHOW_ALL:
                yield return Wait.Until(ShowAll());
                break;
            case Step.SHOW_BTNS:
                // Ends without a wait; it is queued last, so the close step comes after all
                // animations.
                _rightPanel.ShowButtonByStep(UIQualifyingResultPanel.STEP_CLOSE);
                break;
            case Step.SHOW_MVP:
                yield return Wait.Until(_leftPanel.PlayMvpScreamAnimation());
                break;
        }
    }

    IEnumerator<Wait> ShowAll()
    {
        _openAnimation.Play(OPEN_CLIP);
        yield return Wait.Seconds(OPEN_TIME);
    }

    public void ClickSkipAnimation()
    {
        // Comes first so that no remaining step plays over the skipped state, and before
        // Run(Skip()), which it would otherwise stop too.
        StopRoutines();
        _rightPanel.SkipAnimationShow();
        _openAnimation.Finish(OPEN_CLIP);
        Run(Skip());
    }

    IEnumerator<Wait> Skip()
    {
        // Holds the left panel back until the end of the frame, after the right panel and the
        // opening clip have been dealt with.
        yield return Wait.EndOfFrame;
        _leftPanel.SkipAnimationShow();
    }
}
