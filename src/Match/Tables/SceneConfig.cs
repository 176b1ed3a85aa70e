using System.Xml;

namespace Courtlark.Match;

/// <summary>The courts with their sounds, spectators and opening shows.</summary>
public sealed class SceneConfig : ConfigBase
{
    readonly Dictionary<uint, Scene> configs = [];

    public SceneConfig() => RegisterXml("Scene", document =>
    {
        foreach (var element in XmlUtils.Children(document["Scenes"], "Scene"))
            Try("Scene " + element.GetAttribute("id"), () => ReadScene(element));
    });

    public Scene? GetConfig(uint id)
    {
        CheckState();
        return configs.GetValueOrDefault(id);
    }

    void ReadScene(XmlElement element)
    {
        var scene = new Scene
        {
            id = (uint)XmlUtils.XmlGetAttr_Int(element, "id"),
            resourceId = element["ResId"]?.InnerText,
        };
        configs.Add(scene.id, scene);

        if (element["BgSound"] is { } sound)
        {
            scene.bgSound = new() { interval = (uint)XmlUtils.XmlGetAttr_Int(sound, "interval") };
            scene.bgSound.trackSrc.AddRange(XmlUtils.Children(sound, "Track").Select(track => track.InnerText));
        }
        foreach (var seat in XmlUtils.Children(element["Audiences"], "Audience"))
        {
            if (TableCell.TryUInt(seat["Id"]?.InnerText ?? "", out var id) && TableCell.TryUInt(seat["Point"]?.InnerText ?? "", out var point))
                scene.audiences.Add(new() { id = id, pointId = point });
        }
        foreach (var show in XmlUtils.Children(element["AllOpeningShow"], "OpeningShow"))
        {
            if (show["Id"] is { } id && show["Anim"] is { } clips)
                scene.openingShows.Add(new() { id = id.InnerText, Anims = [.. clips.InnerText.Split('&')], duration = uint.Parse(show.GetChild("duration").InnerText) });
            else
                Debug.LogError("开场秀配置有错！请查看配置");
        }
    }
}
