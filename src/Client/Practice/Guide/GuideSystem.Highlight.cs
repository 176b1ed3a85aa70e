using CompleteCondition = Courtlark.Client.GuideStep.CompleteCondition;

namespace Courtlark.Client;

/// <summary>Leads the player through the hall's screens. This part draws the masks around a step's control, and the effects that point at it.</summary>
public sealed partial class GuideSystem
{
    /// <summary>Panel depths: above all screens.</summary>
    const int MASK_DEPTH = 10000, TIP_DEPTH = 10001, INSTRUCTOR_DEPTH = 10002;

    /// <summary>In front of the models that screens show.</summary>
    const float MASK_Z = -600, TIP_Z = -650;

    /// <summary>As a highlighted control: nothing is masked.</summary>
    const string ALL = "All";

    readonly List<SceneObject> masks = [], effects = [], listenedFinishButton = [];

    /// <summary>By path, whether each button that the step switched off took clicks before.</summary>
    readonly Dictionary<string, bool> buttonStates = [];
    SceneObject? maskTemplate, tipTemplate, tapTemplate, arrowTemplate, haloTemplate, blinkTemplate;

    void LoadTemplates()
    {
        (maskTemplate, tipTemplate) = (Load("GuideMask"), Load("GuideTip"));
        (tapTemplate, arrowTemplate, haloTemplate, blinkTemplate) = (Load("TapEffect"), Load("ArrowEffect"), Load("YellowHalo"), Load("BlinkArea"));

        static SceneObject? Load(string name) => ResourceLoadManager.Instance.LoadPrefab($"Prefab/GUI/{name}", ResourceTag.etUIGuild);
    }

    internal void HighlightControls(GuideStep step)
    {
        switch (step.highlightCtrls)
        {
            case []:
                Log.Info($"Create full screen tip, {step.ID}");
                CreateMask(step, CreateMaskPanel(), "Mask", Pivot.Center).Depth = -1;
                break;
            case [ALL, ..]:
                ListenWithoutMasks(step);
                break;
            case [var path, ..]:
                HighlightControl(step, path);
                break;
        }
        step.disabledButtons.ForEach(DisableButton);
    }

    void ListenWithoutMasks(GuideStep step)
    {
        if (step.conditions.Contains(CompleteCondition.ClickHighlightButton))
        {
            if (FindControl(step.highlightButton) is { } button)
                ListenToButton(button);
        }
        else if (step.conditions.Contains(CompleteCondition.ClickAnywhere))
            foreach (var box in Screens.m_uiRootBasePanel!.AllBelow<HitBox>())
                Listen(box.Object);
    }

    /// <summary>Without the control the step loses its masks, but its button still ends it.</summary>
    void HighlightControl(GuideStep step, string path)
    {
        var panel = CreateMaskPanel();
        var control = FindWidget(path);
        if (control != null)
            Surround(step, panel, control);
        if (string.IsNullOrEmpty(step.highlightButton) || FindControl(step.highlightButton) is not { } button)
            return;
        if (control != null)
            AddControlEffect(step.buttonEffects, step.effectPos, CreateEffectNode(panel, control.Object), button.Get<Widget>());
        if (!step.conditions.Contains(CompleteCondition.ClickHighlightButton))
            return;
        ListenToButton(button);
        button.Get<DragScroll>()?.Enabled = false;
    }

    static Widget? FindWidget(string path) => FindControl(path) is { } control ? control.Get<Widget>().OrError($"Highlight control not widget: {path}") : null;

    void Surround(GuideStep step, SceneObject panel, Widget widget)
    {
        MakeControlVisible(widget.Object);
        MaskAround(step, panel, widget.Object);
        if (step.ctrlEffects.Count > 0)
            AddControlEffect(step.ctrlEffects, null, CreateEffectNode(panel, widget.Object), widget);
    }

    static SceneObject? FindControl(string? path) => (string.IsNullOrEmpty(path) ? null : Find(path)).OrError($"Highlight control not found: {path}");

    internal static void MakeControlVisible(SceneObject tmHLCtrl)
    {
        if (tmHLCtrl.GetAbove<ScrollView>() is not { } list || (list.DownBar ?? list.AcrossBar) is not { } bar)
            return;
        bar.Value = (float)tmHLCtrl.Index / tmHLCtrl.Parent!.Children.Count;
        list.Refresh();
    }

    void MaskAround(GuideStep step, SceneObject panel, SceneObject control)
    {
        // A grid would give the mask a cell of its own.
        var center = CreateMask(step, control.Parent!.Get<Grid>() != null ? control.Parent.Parent! : control.Parent, "MaskCenter", Pivot.Center);
        center.Object.LocalAngles = center.Object.LocalAngles with { Z = 0 };
        center.Depth = Screens.GetMinDepth(control);
        Screens.AdjustDepth(control, 1);
        Cover(center, control);
        masks.Add(center.Object);

        Edge low = new(center.Object, 0), high = new(center.Object, 1);
        CreateMask(step, panel, "MaskTop", Pivot.Bottom).Bottom = high;
        CreateMask(step, panel, "MaskBottom", Pivot.Top).Top = low;
        var left = CreateMask(step, panel, "MaskLeft", Pivot.BottomRight);
        (left.Bottom, left.Top, left.Right) = (low, high, low);
        var right = CreateMask(step, panel, "MaskRight", Pivot.BottomLeft);
        (right.Bottom, right.Top, right.Left) = (low, high, high);
    }

    SceneObject CreateMaskPanel()
    {
        var panel = CreatePanel("GuideMaskPanel", MASK_DEPTH, MASK_Z);
        masks.Add(panel);
        return panel;
    }

    static SceneObject CreatePanel(string name, int depth, float z)
    {
        var root = Screens.m_uiRootBasePanel!;
        var panel = new SceneObject(name, root) { Layer = root.Layer, LocalPosition = new(0, 0, z) };
        panel.Add<Panel>().Depth = depth;
        return panel;
    }

    Widget CreateMask(GuideStep step, SceneObject parent, string name, Pivot pivot)
    {
        var mask = maskTemplate!.Copy(parent).Need<Widget>();
        (mask.Object.Name, mask.Pivot, mask.Depth) = (name, pivot, 0);
        if (step.conditions.Contains(CompleteCondition.ClickAnywhere))
            Listen(mask.Object);
        return mask;
    }

    static SceneObject CreateEffectNode(SceneObject panel, SceneObject control)
    {
        var node = new SceneObject("EffectNode", panel) { Layer = Layers.Number("GUI") };
        Cover(node.Add<Widget>(), control);
        return node;
    }

    /// <summary>Anchors all four edges to those of the target.</summary>
    static void Cover(Widget widget, SceneObject? target)
    {
        widget.Left = widget.Bottom = new(target, 0);
        widget.Right = widget.Top = new(target, 1);
    }

    /// <param name="pos">Offsets from the node, by index.</param>
    /// <param name="control">What a blinking area covers.</param>
    public void AddControlEffect(List<ControlEffect> buttonEffects, List<Vector2>? pos, SceneObject node, Widget? control)
    {
        foreach (var (i, kind) in buttonEffects.Index())
        {
            var (template, degrees) = LookOf(kind);
            if (template?.Copy(node) is not { } effect)
                continue;
            if (degrees != 0)
                effect.LocalAngles = new(0, 0, degrees);
            effect.LocalPosition = new(pos?.ElementAtOrDefault(i) ?? default, 0);
            if (kind == ControlEffect.BlinkArea)
                Cover(effect.Need<Widget>(), control?.Object);
            Screens.AdjustDepth(effect, i + 1);
            effects.Add(effect);
        }
    }

    (SceneObject? Template, float Degrees) LookOf(ControlEffect effect) => effect switch
    {
        ControlEffect.Finger => (tapTemplate, 0),
        ControlEffect.Halo => (haloTemplate, 0),
        ControlEffect.BlinkArea => (blinkTemplate, 0),
        ControlEffect.TopArrow => (arrowTemplate, 0),
        ControlEffect.LeftArrow => (arrowTemplate, 90),
        ControlEffect.RightArrow => (arrowTemplate, -90),
        ControlEffect.BottomArrow => (arrowTemplate, 180),
        _ => default,
    };

    void ListenToButton(SceneObject button)
    {
        if (button.Get<HitBox>() == null)
            Log.Error($"Highlight button has no HitBox: {button.Name}");
        else
            Listen(button);
    }

    /// <summary>A click on the object finishes the step.</summary>
    void Listen(SceneObject target)
    {
        target.On.Click += OnFinishStepClick;
        listenedFinishButton.Add(target);
    }

    void DisableButton(string path)
    {
        if ((Find(path)?.Get<HitBox>()).OrError($"Disabled button not found: {path}") is not { } box)
            return;
        buttonStates.TryAdd(path, box.Enabled);
        box.Enabled = false;
    }
}
