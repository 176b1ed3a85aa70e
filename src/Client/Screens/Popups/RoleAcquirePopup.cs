namespace Courtlark.Client;

/// <summary>Opens the scripted window that introduces a new role.</summary>
static class RoleAcquirePopup
{
    const string TEMPLATE = "Prefab/GUI/RoleAcquirePopupNew";

    /// <param name="onClose">Gets the window.</param>
    public static SceneObject Show(uint roleId, Action<SceneObject> onClose)
    {
        var popup = UIManager.Instance!.CreateUI(TEMPLATE) ?? throw new FileNotFoundException($"The template {TEMPLATE} is missing.");
        var script = popup.Need<LuaComponent>().table!;
        script.Set("noHide", true);
        ((LuaFunction)script["SetData"]!).Call(script, roleId);
        script.Set("onClose", (Action)(() => onClose(popup)));
        return popup;
    }
}
