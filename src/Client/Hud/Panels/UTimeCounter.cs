namespace Courtlark.Client;

/// <summary>Counts down in pictures of digits: minutes and seconds, then seconds and hundredths.</summary>
public sealed class UTimeCounter : Component
{
    public interface Listener
    {
        void OnTimeUp();
    }

    static readonly Color red = new(1, 0, 0);

    readonly List<Listener> m_listeners = [];
    [Setting] public float time;
    [Setting] public bool stop = true;
    Sprite? m1, m2, s1, s2, dot, colon;

    protected override void OnCreated()
    {
        m1 = Find("M1");
        m2 = Find("M2");
        s1 = Find("S1");
        s2 = Find("S2");
        dot = Find("dot");
        colon = Find("colon");
    }

    Sprite? Find(string name) => GameUtils.FindChildRecursive(Object, name)?.Get<Sprite>();

    public void AddListener(Listener newLsn)
    {
        if (!m_listeners.Contains(newLsn))
            m_listeners.Add(newLsn);
    }

    public void RemoveAllListeners() => m_listeners.Clear();

    protected override void OnFixedStep()
    {
        if (!stop && time > 0)
        {
            time -= Clock.FixedDelta;
            if (time <= 0)
            {
                stop = true;
                foreach (var listener in m_listeners.ToArray())
                    listener.OnTimeUp();
            }
        }
        Draw();
    }

    void Draw()
    {
        var whole = (int)time;
        var seconds = Math.Max(whole % 60, 0);
        var minutes = Math.Max(whole / 60, 0);
        var calm = seconds > 9 || minutes != 0;
        var (left, right) = calm ? (minutes, seconds) : (seconds, Math.Max((int)((time - whole) * 100), 0));
        var color = calm ? Color.White : red;
        ShowDigit(m1, left / 10, color, 1);
        ShowDigit(m2, left % 10, color, 1);
        ShowDigit(s1, right / 10, color, calm ? 1 : 0.7f);
        ShowDigit(s2, right % 10, color, calm ? 1 : 0.7f);
        foreach (var (point, shown) in ((Sprite?, bool)[])[(dot, !calm), (colon, calm)])
        {
            point?.Object.Active = shown;
            point?.Color = color;
            point?.NaturalSize();
        }
    }

    static void ShowDigit(Sprite? sprite, int digit, Color color, float scale)
    {
        if (sprite == null)
            return;
        sprite.Color = color;
        sprite.Object.Scale = new(scale);
        sprite.Image = $"gameInterface_figure_white{digit}";
        sprite.NaturalSize();
    }
}
