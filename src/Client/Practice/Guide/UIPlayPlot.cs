namespace Courtlark.Client;

/// <summary>A line of dialog with its speaker's bust and name, on the left or on the right. A click, a key or a timer goes on.</summary>
public sealed class UIPlayPlot : Component
{
    public const int LEFT = 0, RIGHT = 1;
    internal const string BUSTS = "Atlas/Bust";

    public Action? onNext;

    /// <summary>The busts come from the template's own atlas.</summary>
    public bool bPractise;
    SceneObject[] dialogs = [];
    Label[] texts = [], names = [];
    Sprite[] icons = [];

    /// <summary>The hidden dialog of a tutorial.</summary>
    public static UIPlayPlot Create(Action onNext)
    {
        var plot = UIManager.Instance!.CreateUI("UIPlayPlot")!.Need<UIPlayPlot>();
        plot.Hide();
        plot.onNext = onNext;
        plot.bPractise = true;
        return plot;
    }

    protected override void OnCreated()
    {
        dialogs = [Object.Need("DialogShowLeft"), Object.Need("DialogShowRight")];
        texts = Array.ConvertAll(dialogs, side => side.Need<Label>("Dialog"));
        icons = Array.ConvertAll(dialogs, side => side.Need<Sprite>("Icon/Sprite"));
        names = Array.ConvertAll(dialogs, side => side.Need<Label>("Name/Label"));
        Object.On.Click = _ => OnNextDialogClick();
        Object.GetOrAdd<GoOnKey>().Pressed = OnNextDialogClick;
    }

    /// <param name="id">A role or a computer player.</param>
    /// <param name="delay">Seconds until it goes on by itself; 0 for never.</param>
    public void Show(int side, uint id, string text, float delay)
    {
        for (var i = 0; i < dialogs.Length; i++)
            dialogs[i].Active = i == side;
        var (name, bust) = FindSpeaker(id);
        if (!bPractise)
            icons[side].Atlas = ResourceLoadManager.Instance.GetAtlas(BUSTS);
        icons[side].Image = BustSprite(bust);
        icons[side].NaturalSize();
        names[side].Text = name;
        texts[side].Text = KeyHints.Fill(text).Replace("%self%", MainPlayer.Instance.Name);
        Object.Active = true;
        StopRoutines();
        if (delay > 0)
            Run(AutoNext(delay));
    }

    /// <summary>A stranger has neither name nor face.</summary>
    static (string Name, string Bust) FindSpeaker(uint id)
    {
        var roles = GameSystem.Instance.RoleBaseConfigData2.roleBaseDatas;
        if (roles.TryGetValue(id, out var role))
            return (role.name, role.icon_bust);
        var npc = GameSystem.Instance.NPCConfigData.GetConfigData(id);
        return (npc?.name ?? "", roles.GetValueOrDefault(npc?.shape ?? 0)?.icon_bust ?? "");
    }

    public void Hide() => Object.Active = false;

    /// <summary>On real time, since the match may be paused for the line; but never behind an open window.</summary>
    public IEnumerator<Wait> AutoNext(float delay)
    {
        yield return Wait.RealSeconds(delay);
        while (FocusFrame.Topmost != null)
            yield return Wait.Frame;
        onNext?.Invoke();
    }

    public void OnNextDialogClick() => onNext?.Invoke();

    internal static string BustSprite(string bust) => $"icon_bust_{bust}";
}
