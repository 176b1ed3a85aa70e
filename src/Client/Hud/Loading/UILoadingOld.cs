namespace Courtlark.Client;

/// <summary>The parts of a plain loading screen: a bar, its number and two tips.</summary>
public sealed class UILoadingOld
{
    public static string UIName => nameof(UILoadingOld);

    public Slider? _loadingBar;
    public Label? _barValue;
    public Label? _tip1;
    public Label? _tip2;
    public StateAnimator? _animator;
    public Sprite? _bg;

    public void Initialize(SceneObject root)
    {
        _loadingBar = root.Get<Slider>("Point/Process");
        _barValue = root.Get<Label>("Point/Num");
        _tip1 = root.Get<Label>("Point/Tip1");
        _tip2 = root.Get<Label>("Point/Tip2");
        _animator = root.Get<StateAnimator>();
        _bg = root.Get<Sprite>("Bg");
    }

    public void Uninitialize() { }
}
