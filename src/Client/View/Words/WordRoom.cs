namespace Courtlark.Client;

/// <summary>Gives words and speech bubbles over the court a place in the picture, near what they belong to and clear of what matters.</summary>
public sealed class WordRoom(MatchView view)
{
    readonly MatchPicture picture = new(view);
    readonly List<PlacedWord> words = [];

    /// <param name="place">What the word is about, on the court.</param>
    /// <param name="wish">Preferred offset from there, in units.</param>
    /// <param name="leave">Makes a word fade at once; speech bubbles have none.</param>
    public void Add(SceneObject text, Vector2 size, Func<Vector3> place, Vector2 wish, Action? leave = null) =>
        Put(leave == null ? new SpeechBubble(text, size, place, wish) : new CalledWord(text, size, place, wish, leave));

    /// <summary>Right or left of a name, or below it.</summary>
    /// <param name="aside">Units from the name's middle.</param>
    /// <returns>Whether there is room.</returns>
    public bool AddBeside(SceneObject text, Vector2 size, Func<Vector3> name, Vector2 aside, Action leave)
    {
        NameWord word = new(text, size, name, aside, leave);
        Remove(text);
        if (!picture.Look() || !word.HasRoom(picture))
            return false;
        Put(word);
        return true;
    }

    void Put(PlacedWord word)
    {
        Remove(word.Text);
        words.Add(word);
        Arrange(0);
    }

    void Remove(SceneObject text) => words.RemoveAll(word => word.Text == text);

    public void Arrange(float seconds)
    {
        words.RemoveAll(static word => word.Text == null || !word.Text.ActiveInScene);
        if (words.Count == 0 || UIManager.Instance?.m_uiCamera?.Object.Get<Camera>() is not { } screen || !picture.Look())
            return;
        foreach (var word in words)
        {
            var middle = word.Arrange(picture, seconds);
            picture.AddWord(middle, word.Size);
            word.Text.Position = screen.ViewToWorld(new(MatchPicture.PartOf(middle), 1));
            word.Text.LocalPosition = new(MathF.Floor(word.Text.LocalPosition.X), MathF.Floor(word.Text.LocalPosition.Y), 2);
        }
    }
}
