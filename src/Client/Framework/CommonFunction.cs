namespace Courtlark.Client;

/// <summary>What screens and scripts need everywhere.</summary>
public static partial class CommonFunction
{
    /// <summary>The text of that name; a name without one shows as it is.</summary>
    public static string GetConstString(string key) =>
        (ConfigManager.Instance.TryGetConfig<ConstStringConfig>(out var texts) ? texts.GetInfoByName(key) : key).Replace("\\n", "\n");

    public static void ClearChild(SceneObject? what)
    {
        if (what == null)
            return;
        foreach (var child in what.Children.ToArray())
            child.Destroy();
    }

    public static string GetErrorMessage(ErrorID code)
    {
        var message = ErrorMessage.Instance.GetMessage(code);
        return string.IsNullOrEmpty(message) ? string.Format(GetConstString(code.ToString()), code) : message;
    }
}
