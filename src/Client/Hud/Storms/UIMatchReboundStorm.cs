namespace Courtlark.Client;

/// <summary>Two scores of four digits each.</summary>
public sealed class UIMatchReboundStorm : UIMatchStorm
{
    static readonly string[] places = ["Units", "Tens", "Hundreds", "Thousands"];

    string[] images = DigitImages("s_");
    Sprite[] left = [], right = [];
    bool isStale = true;
    int home, away;

    public override int leftScore { set => Change(ref home, value); }
    public override int rightScore { set => Change(ref away, value); }

    public override string spritePrefix
    {
        set
        {
            images = DigitImages(value);
            isStale = true;
        }
    }

    void Change(ref int field, int value)
    {
        isStale |= field != value;
        field = value;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        left = [.. places.Select(place => Object.Need<Sprite>($"LeftScore/{place}"))];
        right = [.. places.Select(place => Object.Need<Sprite>($"RightScore/{place}"))];
    }

    protected override void OnFrame()
    {
        if (!isStale)
            return;
        isStale = false;
        Show(left, home);
        Show(right, away);
    }

    void Show(Sprite[] digits, int score)
    {
        foreach (var digit in digits)
        {
            digit.Image = images[score % 10];
            score /= 10;
        }
    }
}
