namespace Courtlark.Client;

/// <summary>A row of GuideStep: one step of a guide: what it highlights, what it says and what ends it.</summary>
public sealed class GuideStep
{
    public enum TipArrowType
    {
        None,
        Top,
        Bottom,
        Left,
        Right,
    }

    public enum CompleteCondition
    {
        None,
        ClickHighlightButton,
        ClickTipButton,
        ClickAnywhere,
        Delay3Seconds,
        AfterFunc,
        EndWithUI,
    }

    public uint ID;
    public uint nextStep;
    public string? uiName;

    /// <summary>The highlighted button is one of them.</summary>
    public List<string> highlightCtrls = [];
    public List<ControlEffect> ctrlEffects = [];

    /// <summary>The button whose press the step waits for.</summary>
    public string? highlightButton;
    public List<ControlEffect> buttonEffects = [];
    public List<System.Numerics.Vector2> effectPos = [];
    public List<string> disabledButtons = [];
    public string? tipText;
    public TipArrowType tipArrowType;
    public float tipArrowOffset;
    public string? tipButtonText;
    public string? secondButtonText;
    public System.Numerics.Vector2 tipPos;
    public string? instructor;
    public System.Numerics.Vector2 instructorPos;
    public List<CompleteCondition> conditions = [];
    public string? linkID;
    public uint linkSubID;

    /// <summary>Runs instead of the highlighting: the name of a built-in step, or else a Lua chunk.</summary>
    public string? specialFunc;
}

/// <summary>How a step of a guide points at a control.</summary>
public enum ControlEffect
{
    Finger = 1,
    LeftArrow,
    RightArrow,
    TopArrow,
    BottomArrow,
    Halo,
    BlinkArea,
}
