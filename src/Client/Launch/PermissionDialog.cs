namespace Courtlark.Client;

/// <summary>The scene before the launch scene, in builds that have one. It leads on at once.</summary>
public sealed class PermissionDialog : Component
{
    [Setting] public SceneObject? btn1, btn2, btn3, btn4, btn5;

    protected override void OnCreated()
    {
        Scenes.Load(GlobalConst.SCENE_CHECKVERSION);
        foreach (var refuse in (SceneObject?[])[btn1, btn4])
            refuse?.On.Click = _ => App.Quit();
        foreach (var accept in (SceneObject?[])[btn2, btn3, btn5])
            accept?.On.Click = Accept;
    }

    static void Accept(SceneObject button)
    {
        Scenes.Load(GlobalConst.SCENE_CHECKVERSION);
        Prefs.Set("PERMISSION_OPEN_FLAG", 1);
    }
}
