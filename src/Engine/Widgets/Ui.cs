namespace Courtlark.Engine;

public static class Ui
{
    public static void RaisePanels(SceneObject inside, int depth) { }
    public static void RaiseWidgets(SceneObject inside, int depth) { }
    public static void BringForward(SceneObject what) { }
    public static int Compare(Widget a, Widget b) => default!;
}
