namespace Courtlark.Client;

/// <summary>A popup that tells of something unlocked, until it is tapped.</summary>
public sealed class UnlockRadiance : Component
{
    Label label = null!;

    public string text { set => label.Text = value; }

    public static void Show(string text)
    {
        var template = ResourceLoadManager.Instance.LoadPrefab("Prefab/GUI/UnlockRadiance", ResourceTag.etPrefabNotConfirmed);
        var notice = CommonFunction.InstantiateObject(template, UIManager.Instance!.m_uiRootBasePanel)!;
        notice.Need<UnlockRadiance>().text = text;
        UIManager.Instance.BringPanelForward(notice);
    }

    protected override void OnCreated()
    {
        label = Object.Need<Label>("Window/Box/Label");
        Object.On.Click += _ => Object.Destroy();
    }
}
