namespace Courtlark.Client;

/// <summary>Stands in a screen for another template, and gives way to a copy of it when it is created.</summary>
public abstract class Placeholder : Component
{
    [Setting] public SceneObject? template;
    bool isReplaced;

    public SceneObject? spawnedObj { get; private set; }

    /// <summary>The copy, active if the placeholder was; the object itself when it has no such placeholder.</summary>
    private protected static SceneObject? Replace<T>(SceneObject what) where T : Placeholder
    {
        if (what.Get<T>() is not { } placeholder)
            return what;
        if (!placeholder.isReplaced)
        {
            var wasActive = what.Active;
            placeholder.GiveWay();
            placeholder.spawnedObj?.Active = wasActive;
        }
        return placeholder.spawnedObj;
    }

    protected override void OnCreated() => GiveWay();

    /// <summary>Fits the copy into the screen; false leaves the placeholder where it is.</summary>
    private protected abstract bool Fit(SceneObject copy);

    void GiveWay()
    {
        if (isReplaced || template == null)
            return;
        isReplaced = true;
        var copy = template.Copy(Object.Parent);
        (copy.Name, copy.LocalPosition, copy.LocalRotation, copy.Scale) = (Name, Object.LocalPosition, Object.LocalRotation, Object.Scale);
        if (!Fit(copy))
            return;
        spawnedObj = copy;
        Object.Destroy();
    }
}
