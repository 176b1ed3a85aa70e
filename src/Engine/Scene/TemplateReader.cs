using System.Numerics;

namespace Courtlark.Engine;

/// <summary>
/// Reads a template into a sleeping object, a step at a time: first the objects and components of every line, then the
/// settings, so that these may point to anything in the file. A mistake costs only what it concerns, and a log line.
/// </summary>
sealed class TemplateReader(ContentFile file)
{
    readonly string[] lines = file.ReadText().Split('\n');
    readonly List<Open> open = [];
    readonly Queue<(int Line, Component Component, Setting Setting)> settings = [];
    int line, allSettings;
    SceneObject? top;

    /// <summary>The object of the first line, with all below it.</summary>
    public SceneObject Top => top ??= SceneObject.Asleep(file.Name);

    public float Progress => (float)(line + allSettings - settings.Count) / (lines.Length + allSettings);

    public static SceneObject ReadWhole(ContentFile file)
    {
        var reader = new TemplateReader(file);
        while (reader.Step())
        {
        }
        return reader.Top;
    }

    /// <summary>Reads a little more; false when nothing is left.</summary>
    public bool Step()
    {
        if (line < lines.Length)
        {
            var number = ++line;
            if (TemplateLine.Read(lines[number - 1].TrimEnd('\r'), mistake => Complain(number, mistake)) is { } read)
                Try(number, () => Place(number, read));
        }
        else if (settings.TryDequeue(out var next))
        {
            Try(next.Line, () => next.Component.Kind.Set(next.Component, next.Setting, new(Top, file.Index)));
        }
        else
        {
            PassLayersOn(Top);
            return false;
        }
        return true;
    }

    void Place(int number, TemplateLine written)
    {
        open.RemoveAll(above => above.Indent >= written.Indent);
        if (open.Count == 0 && top is not null)
            throw new FormatException($"'{written.Name}' stands beside '{top.Name}', but a template has one topmost object: indent the others below it");
        var here = Find(number, written);
        open.Add(here);
        foreach (var setting in written.Settings)
            Try(number, () => Set(here.Object, setting));
        foreach (var part in written.Parts)
            Try(number, () => AddPart(number, here, part));
    }

    /// <summary>
    /// The object of a line: one that its parent already has from a template, or a new one.
    /// A new one that starts from a template of its own replaces the one of that name.
    /// </summary>
    Open Find(int number, TemplateLine written)
    {
        var above = open.Count > 0 ? open[^1] : null;
        var came = above?.Objects.Find(child => child.Name == written.Name);
        if (came is not null)
            above!.Objects.Remove(came);
        var found = written.From is null ? came : null;
        if (found is null)
        {
            found = written.From is null ? SceneObject.Asleep(written.Name) : Start(number, written.From);
            found.Name = written.Name;
            if (above is null)
                top = found;
            else
                found.Parent = above.Object;
            if (came is not null)
            {
                (found.LocalPosition, found.LocalRotation, found.Scale, found.Index) = (came.LocalPosition, came.LocalRotation, came.Scale, came.Index);
                came.DestroyNow();
            }
        }
        return new(written.Indent, found, [.. found.Children], [.. found.Components]);
    }

    SceneObject Start(int number, string from)
    {
        if (Assets.Load(typeof(SceneObject), from, file.Index) is SceneObject template)
            return template.CopyAsleep();
        Complain(number, file.Index.Find(from).Count + Assets.Content.Find(from).Count > 0
            ? $"'{from}' cannot be used here: it could not be read, or it starts from this file itself"
            : $"there is no template or model '{from}'{Hint.Nearest(from, Assets.Content.Paths)}");
        var standIn = SceneObject.Asleep(from);
        StandIn.Show(standIn, onScreen: open.Exists(above => above.Object.Get<Panel>() != null || above.Object.Get<Widget>() != null));
        return standIn;
    }

    void AddPart(int number, Open here, Part part)
    {
        var type = ComponentKind.Named(part.Type);
        var component = here.Parts.Find(own => own.GetType() == type);
        if (component is not null)
            here.Parts.Remove(component);
        else
            here.Object.Add(component = ComponentKind.Of(type).Make());
        foreach (var setting in part.Settings)
            settings.Enqueue((number, component, setting));
        allSettings += part.Settings.Count;
    }

    void Set(SceneObject on, Setting setting)
    {
        var values = new Values(Top, file.Index);
        switch (setting.Name.ToLowerInvariant())
        {
            case "at":
                on.LocalPosition = values.Read<Vector3>(setting);
                break;
            case "angles":
                on.LocalAngles = values.Read<Vector3>(setting);
                break;
            case "scale":
                on.Scale = values.Read<Vector3>(setting);
                break;
            case "layer":
                on.Layer = Layers.Known(setting.Text);
                break;
            case "tag":
                on.Tag = setting.Text;
                break;
            case "active":
                on.Active = values.Read<bool>(setting);
                break;
            case "survives":
                on.SurvivesScenes = values.Read<bool>(setting);
                break;
            default:
                throw new FormatException($"an object has no '{setting.Name}'; it has at, angles, scale, layer, tag, active, survives");
        }
    }

    void Try(int number, Action what)
    {
        try
        {
            what();
        }
        catch (Exception mistake)
        {
            Complain(number, mistake.Message);
        }
    }

    void Complain(int number, string mistake) => Log.Error($"{file.Path} line {number}: {mistake}");

    /// <summary>Objects that name no layer take their parent's.</summary>
    static void PassLayersOn(SceneObject from)
    {
        foreach (var child in from.Children)
        {
            if (child.Layer == 0)
                child.Layer = from.Layer;
            PassLayersOn(child);
        }
    }

    /// <summary>An object that deeper lines belong to, with those objects and components that came with it and that no line has named yet.</summary>
    sealed record Open(int Indent, SceneObject Object, List<SceneObject> Objects, List<Component> Parts);
}
