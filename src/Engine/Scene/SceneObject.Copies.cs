namespace Courtlark.Engine;

/// <summary>Copying: first all twins are made, then their settings follow, so that links within lead to the copies.</summary>
public sealed partial class SceneObject
{
    /// <summary>A copy with all below it, which wakes under its parent. Links within it lead to the copies.</summary>
    public SceneObject Copy(SceneObject? parent = null)
    {
        var copy = CopyAsleep();
        copy.Name += "(Clone)";
        copy.Parent = parent;
        return copy;
    }

    internal SceneObject CopyAsleep()
    {
        try
        {
            var copy = MakeTwin();
            CopySettings();
            return copy;
        }
        finally
        {
            ForgetTwins();
        }
    }

    SceneObject MakeTwin()
    {
        var copy = new SceneObject(Name, asleep: true)
        {
            Tag = Tag,
            Layer = Layer,
            SurvivesScenes = SurvivesScenes,
            active = active,
            localPosition = localPosition,
            localRotation = localRotation,
            scale = scale,
        };
        Twin = copy;
        foreach (var component in components)
        {
            var twin = component.Kind.Make();
            component.Twin = twin;
            twin.Object = copy;
            copy.components.Add(twin);
        }
        foreach (var child in children)
        {
            var twin = child.MakeTwin();
            twin.parent = copy;
            twin.asleep = false;
            copy.children.Add(twin);
        }
        return copy;
    }

    void CopySettings()
    {
        foreach (var component in components)
            component.Tell(static original => original.Kind.CopySettings(original, (Component)original.Twin!));
        foreach (var child in children)
            child.CopySettings();
    }

    void ForgetTwins()
    {
        Twin = null;
        foreach (var component in components)
            component.Twin = null;
        foreach (var child in children)
            child.ForgetTwins();
    }
}
