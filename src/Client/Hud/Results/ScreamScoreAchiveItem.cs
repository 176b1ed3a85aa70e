/*
 * A line that stays invisible from its creation until Play slides and fades it in; the texts are
 * set separately.
 */
namespace Courtlark.Client;

/// <summary>One feat of a ranked match, and its scream points.</summary>
public sealed class ScreamScoreAchiveItem : Component
{
    /// <summary>How far a line slides in from the left.</summary>
    public const float SLIDE = 80;

    Label scoreLabel = null!;
    Label scoreTitle = null!;
    MoveTween tweenPos = null!;
    AlphaTween tweenAlpha = null!;

    protected override void OnCreated()
    {
        scoreLabel = Object.Need<Label>("Num");
        // Title, slide and fade sit on the item's own object, while the points are on its child
        // "Num".
        scoreTitle = Object.Need<Label>();
        tweenPos = Object.Need<MoveTween>();
        tweenAlpha = Object.Need<AlphaTween>();
        SetAlpha(0);
    }

    /// <summary>
    /// Sets the title, despite the name; the points go through SetNum.
    /// </summary>
    public void SetScoreLabel(string text) => scoreTitle.Text = text;
    public void SetNum(uint n) => scoreLabel.Text = $"+{n}";
    public void SetAlpha(float alpha) => scoreTitle.Alpha = alpha;

    public void Play()
    {
        RankedSounds.Play("UI/screamTip");
        // X goes back to 0 and Y is kept, so a replay starts from the same place and the line
        // stays in its row.
        var start = Object.LocalPosition = new(0, Object.LocalPosition.Y, 0);
        (tweenPos.From, tweenPos.To) = (start, start with { X = SLIDE });
        (tweenAlpha.From, tweenAlpha.To) = (0, 1);
        tweenPos.Play();
        tweenAlpha.Play();
    }
}
