using System.Numerics;
using Courtlark.Client;
using Courtlark.Engine;

namespace Courtlark.Play;

/// <summary>Writes down every word that comes up over a match: from when to when, and where in the picture.</summary>
sealed class Words : Component
{
    /// <summary>Seconds after which a word that comes back counts as another one.</summary>
    const float GAP = 0.2f;

    sealed record Word(string Text, float Since, Vector2 Place)
    {
        public float Until { get; set; }
    }

    /// <summary>Atlases with words that are painted as pictures.</summary>
    static readonly Atlas?[] pictures = [.. ((string[])["Atlas/Match/MatchUI", "Atlas/Match/AssistTips"]).Select(ResourceLoadManager.Instance.GetAtlas)];

    readonly Dictionary<(Widget, string), Word> shown = [];
    readonly List<Word> all = [];
    float now;

    protected override void OnLateFrame()
    {
        now += Clock.Delta;
        foreach (var widget in Scenes.All<Widget>())
            if (Read(widget) is { Length: > 0 } text && widget.Visible)
                Note(widget, text);
    }

    /// <summary>Leaves out numbers, whose pictures have names of up to three letters.</summary>
    static string? Read(Widget widget) => widget switch
    {
        Label label when label.Text.Any(char.IsLetter) || label.Text.StartsWith('+') => label.Text,
        Sprite { Atlas: { } atlas, Image.Length: > 3 } sprite when pictures.Contains(atlas) => sprite.Image,
        _ => null,
    };

    void Note(Widget widget, string text)
    {
        if (!shown.TryGetValue((widget, text), out var word) || now - word.Until > GAP)
            all.Add(word = shown[(widget, text)] = new(text, now, PlaceOf(widget)));
        word.Until = now;
    }

    /// <summary>In a picture of 1280 by 720, from its upper left corner.</summary>
    static Vector2 PlaceOf(Widget widget)
    {
        var place = UIManager.Instance?.m_uiCamera?.Object.Get<Camera>()?.WorldToView(widget.Object.Position) ?? default;
        return new(place.X * 1280, (1 - place.Y) * 720);
    }

    public void Print()
    {
        foreach (var word in all)
            Console.WriteLine($"{word.Since:f1}\t{word.Until - word.Since:f1}\t{word.Place.X:f0},{word.Place.Y:f0}\t{word.Text.ReplaceLineEndings(" ")}");
    }
}
