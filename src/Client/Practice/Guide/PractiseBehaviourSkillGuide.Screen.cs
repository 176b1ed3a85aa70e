namespace Courtlark.Client;

/// <summary>The skill course. This part shows its marks on the court and the stick, its picture, the praise and the way out.</summary>
public sealed partial class PractiseBehaviourSkillGuide
{
    const float AREA_HEIGHT = 0.02f;

    /// <summary>Panel depths.</summary>
    const int ABOVE_ALL = 10000, QUESTION_DEPTH = 100;

    /// <summary>Units between the exit bubble's text and the sides of its frame.</summary>
    const int BUBBLE_MARGIN = 10;

    SceneObject? circle2, joystickIndicator, areaIndicator, guideDunk, praise, tmBackButton;

    /// <summary>The player's usual ring, switched off for <see cref="circle2"/>.</summary>
    SceneObject? ownRing;

    static UIManager Screens => UIManager.Instance!;

    string TipText(string key) => tips.GetValueOrDefault(key).OrError($"Practice {practise.ID} needs a tip that begins with \"{key}:\".") ?? "";

    void ShowTip(string key)
    {
        matchView.ShowGuideTip();
        matchView.ShowTipArrow();
        matchView.tip = TipText(key);
    }

    void CreateExitButton()
    {
        if (Screens.m_uiRootBasePanel?.Find("UIPractise(Clone)/ButtonBack/ButtonBack") is not { } place || Screens.CreateUI("ButtonPause", place) is not { } button)
            return;
        tmBackButton = button;
        button.LocalPosition = Vector3.Zero;
        button.On.Click = AskToExit;
        matchView.ReplaceBackButton(button);
    }

    void AskToExit(SceneObject button)
    {
        Pause(true);
        CommonFunction.ShowPopupMsg(CommonFunction.GetConstString("STR_RETURN_TO_HALL"), null, ConfirmExit, match.OnCancelBack,
            CommonFunction.GetConstString("STR_YES"), CommonFunction.GetConstString("STR_NO")).Raise(QUESTION_DEPTH);
    }

    void CreateDirectionHints()
    {
        if (matchView.GetPlayerView(MainRole.index)?.gameObject?.Find("Circle(Clone)") is { } circle)
        {
            ownRing = circle.Children[0];
            ownRing.Active = false;
            circle2 = CommonFunction.InstantiateObject(LoadTemplate("Prefab/Indicator/Circle2"), circle);
        }
        if (matchView.m_uiController?.Object.Need("Joystick/Joystick/JoyStickBase") is { } stick)
            joystickIndicator = CommonFunction.InstantiateObject(LoadTemplate("Prefab/Effect/UiUse/UI_Yaogan"), stick);
    }

    /// <summary>The marker's two rings have a radius of one metre until they are given the skill's.</summary>
    void MarkArea()
    {
        areaIndicator = LoadTemplate("Prefab/Indicator/pre_SkillGuideArea").Copy();
        areaIndicator.Position = IM.Utils.Convert(BasketPoint) + new Vector3(0, AREA_HEIGHT, 0);
        areaIndicator.Need("Outer").Scale = new((float)outerDist, 1, (float)outerDist);
        areaIndicator.Need("Inner").Scale = new((float)innerDist, 1, (float)innerDist);
        var tipOnScene = CreateUIEffect("Prefab/GUI/TipOnScene", areaIndicator.Children[0]);
        tipOnScene.Need("BG").Active = false;

        // The template's dark letters are meant for its background.
        var tipText = tipOnScene.Need<Label>("Tip");
        (tipText.Text, tipText.Color, tipText.Edging) = (TipText("AreaTip"), Color.White, Edging.Outline);
        tipOnScene.Active = true;
    }

    void PulseArea(float speed) => areaIndicator?.Get<ClipPlayer>()?.States[0].Speed = speed;

    void ShowTutorPicture()
    {
        guideDunk = Screens.CreateUI("UIGuide", null, ResourceTag.etGameMatch)!;
        var picture = guideDunk.Need<Sprite>("Middle/Texture");
        (picture.Atlas, picture.Image) = (ResourceLoadManager.Instance.GetAtlas("Atlas/bg/tbg3"), "bg_guide_1");
        var lesson = guideDunk.Need<Label>("Middle/Lesson");
        lesson.Text = KeyHints.Fill(lesson.Text);
        Report(Record.TutorShown);
        guideDunk.Need("Button").On.Click += _ => EnterPlay();
    }

    void ShowPraise()
    {
        var window = praise = LoadTemplate("Prefab/GUI/UIPause").Copy(Screens.m_uiRootBasePanel);
        window.Need<Panel>().Depth = ABOVE_ALL;
        window.Need<LuaComponent>().table!.Set("praise", TipText("Praise"));
        Offer("Window/goout_btn", Record.LeftAfterPraise, ReturnToHall);
        Offer("Window/continue_btn", Record.Continued, EnterEnding);

        void Offer(string path, Record record, Action chosen)
        {
            var button = window.Need(path);
            button.Active = true;
            button.On.Click = _ =>
            {
                window.Destroy();
                Report(record);
                chosen();
            };
        }
    }

    void PointAtExitButton()
    {
        if (tmBackButton is not { } button)
            return;
        GuideSystem.Instance.AddControlEffect([ControlEffect.BlinkArea], [Vector2.Zero], button, button.Get<Widget>());
        var bubble = LoadTemplate("Prefab/GUI/GuideTip_3").Copy(button);
        bubble.Remove(bubble.Need<ScreenSide>());
        bubble.LocalPosition = Vector3.Zero;
        bubble.Need<Panel>().Depth = ABOVE_ALL;

        // The button is in the top right corner, so the text runs to the left.
        var label = bubble.Need<Label>("Tip");
        (label.Pivot, label.Overflow, label.Text) = (Pivot.TopRight, Overflow.Free, KeyHints.Fill(TipText("ExitButtonTip")));
        label.Object.LocalPosition = new(5, -95, 0);
        foreach (var part in (string[])["Button", "SecondButton", "Instructor", "Frame/Arrow", "Disc", "Name"])
            bubble.Find(part)?.Active = false;
        var frame = bubble.Need<Widget>("Frame");
        frame.Bottom = frame.Bottom with { Offset = -frame.Top.Offset };
        (frame.Left, frame.Right) = (frame.Left with { Offset = -BUBBLE_MARGIN }, frame.Right with { Offset = BUBBLE_MARGIN });
        frame.FollowEdges();
        button.On.Click += _ => bubble.Active = false;
    }

    protected override void OnLateFrame()
    {
        var way = IM.Utils.Convert(BasketPoint - MainRole.position) with { Y = 0 };
        if (way == default)
            return;
        circle2?.Rotation = Turn.Look(way);
        joystickIndicator?.Active = !completed && matchView.m_uiController is { ForFingers: true };
        joystickIndicator?.LocalAngles = new(0, 0, -float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)));
    }

    /// <summary>The player's ring and the controller are pooled: the next match gets them as they were.</summary>
    void RemoveHints()
    {
        ownRing?.Active = true;
        foreach (var shown in (SceneObject?[])[circle2, joystickIndicator, areaIndicator, guideDunk, praise])
            shown?.Destroy();
    }
}
