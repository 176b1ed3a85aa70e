using RankedGrade = vesk.proto.config.QualifyingNewerConfig;

namespace Courtlark.Client;

/// <summary>Replays the player's climb through the ranked grades: from the lowest, row by row, up to his own.</summary>
public sealed class UIQualifyingNewerNewReason : GradeScreen
{
    /// <summary>The rows still to come.</summary>
    LinkedList<RankedGrade> grades = [];
    RankedGrade? curGrade;

    protected override RankedGrade? NewGrade => curGrade;

    protected override void OnCreated()
    {
        var middle = Object.Need("Middle/Middle");
        Bind(middle, middle, middle.Need("Tip"), middle.Need("ButtonOK"));
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        _qualifyingNewerScore = Account.QualifyingNewerScore;
        _tipLabel.Object.Parent!.Active = false;
        grades = _qualifyingConfig.GetGradeBetweenScores(0, _qualifyingNewerScore);
        // The top grade begins at the same score as the one below it, but only the server awards it.
        if (grades.Count > 1 && grades.Last!.Value != _qualifyingConfig.GetGrade(_qualifyingNewerScore))
            grades.RemoveLast();
        if (grades.Count > 0)
            TakeNextGrade();
        ShowNewStars(allEmpty: false);
        ShowNewName();
        Run(PlayAnimation());
    }

    public override void OnContiuneClick(SceneObject button)
    {
        StopRoutines();
        ClickOkCallBack?.Invoke();
        Account.NewSeasonStatsInfo = null;
        Object.Destroy();
    }

    RankedGrade TakeNextGrade()
    {
        curGrade = grades.First!.Value;
        grades.RemoveFirst();
        return curGrade;
    }

    IEnumerator<Wait> PlayAnimation()
    {
        yield return Wait.EndOfFrame;
        if (grades.Count == 0)
        {
            ShowNewName();
            if (_qualifyingNewerScore >= _qualifyingConfig.MaxScore)
                yield return Wait.Until(XnStarNumChanged());
        }
        while (grades.Count > 0)
            foreach (var stage in BuildAnimationQueue(curGrade!, TakeNextGrade()))
                yield return Wait.Until(PlayAnimationByStep(stage));
        _btnContinue.Object.Active = true;
    }

    static Stage[] BuildAnimationQueue(RankedGrade from, RankedGrade to) => from.sub_section.CompareTo(to.sub_section) switch
    {
        < 0 => [Stage.UPGRADE, Stage.ADD_STAR],
        > 0 => [Stage.REDUCE, Stage.REMOVE_STAR],
        _ => [from.star < to.star ? Stage.ADD_STAR : Stage.REMOVE_STAR],
    };

    protected override void ShowNewName()
    {
        if (curGrade.OrError("Grad Null") is { } grade)
            ShowName(grade);
    }

    protected override void ShowNewStars(bool allEmpty)
    {
        if (curGrade.OrError("Grad Null") is not { } grade)
            return;
        ClearStars();
        ShowStars(grade, grade.score >= _qualifyingConfig.MaxScore ? _qualifyingNewerScore : null, allEmpty);
    }
}
