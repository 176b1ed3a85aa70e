using CompleteCondition = Courtlark.Client.GuideStep.CompleteCondition;
using TipArrowType = Courtlark.Client.GuideStep.TipArrowType;

namespace Courtlark.Client;

/// <summary>A step's bubble, with its buttons and its instructor.</summary>
public sealed partial class GuideSystem
{
    /// <summary>As a button's caption: the bubble shows its arrow button. Any other caption that begins with a backslash shows none.</summary>
    const string NEXT_ARROW = @"\NEXT";

    SceneObject? tip, panelInstructor;

    public void ShowTip(GuideStep step)
    {
        // Table positions hold for the full layout width; on a narrower window the bubble shrinks with its screen.
        var scale = FindScreen(step.uiName)?.Scale.X ?? 1;
        var bubble = tip = tipTemplate!.Copy(Screens.m_uiRootBasePanel);
        bubble.Need<Panel>().Depth = TIP_DEPTH;
        (bubble.LocalPosition, bubble.Scale) = (new(step.tipPos * scale, TIP_Z), new(scale));
        var frame = bubble.Need<Widget>("Frame");
        if (string.IsNullOrEmpty(step.tipText))
            bubble.Need("Tip").Active = bubble.Need("Button").Active = frame.Object.Active = false;
        else
        {
            bubble.Need<Label>("Tip").Text = KeyHints.Fill(step.tipText);
            ShowButtons(step, bubble, frame);
            frame.FollowEdges();
            PlaceArrow(step, frame);
        }
        ShowInstructor(step, bubble.Need<Sprite>("Instructor"), frame, scale);
        OfferKeys(step, bubble);
    }

    void ShowButtons(GuideStep step, SceneObject bubble, Widget frame)
    {
        var button = bubble.Need("Button");
        if (step.tipButtonText is not { Length: > 0 } caption)
        {
            button.Active = false;
            frame.Bottom = new(frame.Top.To, 0, -frame.Top.Offset);
            return;
        }
        if (caption.StartsWith('\\'))
            button.Active = false;
        else
        {
            var label = button.Need<Label>("Label");
            label.Text = caption;
            label.Left = label.Right with { Offset = label.Right.Offset - label.Height * caption.Length };
        }
        if (caption == NEXT_ARROW)
            (button = bubble.Need("Next")).Active = true;
        if (!step.conditions.Contains(CompleteCondition.ClickTipButton))
            button.Need<HitBox>().Enabled = false;
        else if (button.Active)
            Listen(button);
        if (HasSecondButton(step))
            ShowSecondButton(bubble.Need("SecondButton"), step.secondButtonText!);
    }

    /// <summary>It stands beside the bubble's own button, and alone is enough to go on.</summary>
    static bool HasSecondButton(GuideStep step) => !((string?[])[step.tipText, step.tipButtonText, step.secondButtonText]).Any(string.IsNullOrEmpty);

    void ShowSecondButton(SceneObject button, string caption)
    {
        button.Active = true;
        button.On.Click = OnSecondButtonClick;
        var label = button.Need<Label>("Label");
        label.Text = caption;
        label.Right = label.Left with { Offset = label.Left.Offset + label.Height * caption.Length };
    }

    static void PlaceArrow(GuideStep step, Widget frame)
    {
        var arrow = frame.Object.Need("Arrow");
        var (along, halfWidth, halfHeight) = (step.tipArrowOffset, frame.Width / 2, frame.Height / 2);
        var (degrees, x, y) = step.tipArrowType switch
        {
            TipArrowType.Top => (180, along, halfHeight),
            TipArrowType.Left => (-90, -halfWidth, along),
            TipArrowType.Right => (90, halfWidth, along),
            _ => (0, along, (float)-halfHeight),
        };
        arrow.Active = step.tipArrowType != TipArrowType.None;
        (arrow.LocalAngles, arrow.LocalPosition) = (new(0, 0, degrees), new(x, y, 0));
    }

    void ShowInstructor(GuideStep step, Sprite instructor, Widget frame, float scale)
    {
        instructor.Object.Active = !string.IsNullOrEmpty(step.instructor);
        if (!instructor.Object.Active)
            return;
        panelInstructor = CreatePanel("GuideInstructor", INSTRUCTOR_DEPTH, TIP_Z);
        panelInstructor.Scale = new(scale);
        instructor.Object.Parent = panelInstructor;
        instructor.Image = step.instructor!;
        instructor.NaturalSize();
        instructor.Object.LocalPosition = new(step.instructorPos, 0);
        if (step.instructorPos.X <= step.tipPos.X)
            return;
        (frame as Sprite)?.FlipX = true;
        (frame.Left, frame.Right) = (frame.Left with { Offset = -frame.Right.Offset }, frame.Right with { Offset = -frame.Left.Offset });
    }

    /// <summary>
    /// The bubble takes keyboard and gamepad, so that the focus cannot stray under a mask. When only something outside the bubble
    /// finishes the step, it is pressed through a stand-in, which lies over it and which fingers do not hit.
    /// </summary>
    void OfferKeys(GuideStep step, SceneObject bubble)
    {
        var outside = listenedFinishButton.Exists(listened => listened.Parent == bubble) ? null : listenedFinishButton.FirstOrDefault();
        var masksNothing = step.highlightCtrls is [ALL, ..];
        bubble.Need<FocusFrame>().Enabled = outside == null ? listenedFinishButton.Count > 0 || HasSecondButton(step) : !masksNothing;
        if (outside == null || masksNothing)
            return;
        var button = listenedFinishButton.Find(listened => listened == Find(step.highlightButton));
        var standIn = bubble.Need("KeyTarget");
        (standIn.Active, standIn.Layer) = (true, Layers.Number("Default"));
        standIn.On.Click = _ => Focus.Press(button ?? outside);
        Cover(standIn.Need<Widget>(), button ?? bubble.Need("Frame"));
    }
}
