using System.Globalization;

namespace Courtlark.Client;

/// <summary>Each click plays the watched match at the next speed.</summary>
public sealed class SpeedUpButton : Component
{
    public readonly record struct SpeedLevel(float speed, string text);

    public SpeedLevel[] speedLevels = [];
    Label? label;
    int index;
    Sprite? btnSprite;

    /// <summary>"speed:text" each.</summary>
    [Setting]
    string[] Levels
    {
        get => Array.ConvertAll(speedLevels, level => string.Create(CultureInfo.InvariantCulture, $"{level.speed}:{level.text}"));
        set => speedLevels = Array.ConvertAll(value, text => text.Split(':', 2) is [var speed, var name]
            ? new SpeedLevel(float.Parse(speed, CultureInfo.InvariantCulture), name)
            : throw new FormatException($"'{text}' is no speed and text, such as 2:x2"));
    }

    protected override void OnCreated()
    {
        label = Object.GetBelow<Label>(inactive: true);
        btnSprite = Object.Get<Sprite>("Button");
        Object.Need("Button").On.Click += OnClick;
    }

    protected override void OnStarted() => SetSpeed(0);

    void SetSpeed(int level)
    {
        if (level >= speedLevels.Length)
            return;
        index = level;
        GameSystem.Instance.mClient?.timeScale = speedLevels[level].speed;
        label?.Text = speedLevels[level].text;
        if (level > 1)
            Log.Error("Not Enough picture to support more speed mode!");
        else
            btnSprite?.FlipX = level == 1;
    }

    void OnClick(SceneObject button) => SetSpeed(index + 1 < speedLevels.Length ? index + 1 : 0);

    protected override void OnDestroyed() => GameSystem.Instance.mClient?.timeScale = 1;
}
