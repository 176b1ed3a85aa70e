namespace Courtlark.Engine;

/// <summary>Advances the tweens that are played.</summary>
static class Tweens
{
    static readonly List<Tween> playing = [];
    static readonly Predicate<Tween> isOver = tween => tween.Gone || !tween.Playing;

    public static void Add(Tween tween)
    {
        if (!playing.Contains(tween))
            playing.Add(tween);
    }

    public static void Advance()
    {
        // Handlers may play others, which begin in the next frame.
        for (int i = 0, count = playing.Count; i < count; i++)
        {
            var tween = playing[i];
            if (!tween.Running || !tween.Playing)
                continue;
            try
            {
                tween.Advance();
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
        if (playing.Count > 0)
            playing.RemoveAll(isOver);
    }
}
