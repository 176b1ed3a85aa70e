namespace Courtlark.Client;

/// <summary>The score and the winning score, as pictures. A left board grows to the left.</summary>
public sealed class ScoreBoard : Component
{
    const int MARGIN = 8;

    [Setting] public string spritePrefix = "gameInterface_figure_black";

    /// <summary>0: not shown.</summary>
    [Setting] public int winScore;
    [Setting] public int curScore;
    [Setting] public int digitCount;
    [Setting] public bool isLeft;
    [Setting] public bool bgVisible;
    [Setting] public int gap;

    Widget widget = null!;
    Sprite bg = null!;
    readonly List<Sprite> digitSprites = [];
    (string, int, int, int, int)? shown;

    Pivot Side => isLeft ? Pivot.Right : Pivot.Left;

    protected override void OnCreated()
    {
        widget = Object.Need<Widget>();
        bg = Object.Need<Sprite>("BG");
    }

    protected override void OnStarted()
    {
        bg.Object.Active = bgVisible;
        widget.Pivot = Side;
    }

    protected override void OnFrame()
    {
        var wanted = (spritePrefix, winScore, curScore, digitCount, gap);
        if (shown == wanted)
            return;
        shown = wanted;
        var way = isLeft ? -1 : 1;
        var x = MARGIN * way;
        var height = 0;
        var count = 0;
        foreach (var image in Images())
        {
            var sprite = SpriteAt(count++);
            sprite.Image = spritePrefix + image;
            sprite.NaturalSize();
            sprite.Pivot = Side;
            sprite.Object.LocalPosition = new(x, 0, 0);
            height = Math.Max(height, sprite.Height + MARGIN * 2);
            x += (gap + sprite.Width) * way;
        }
        widget.Width = Math.Abs(x + (MARGIN - gap) * way);
        widget.Height = height;
    }

    /// <summary>As they are placed, outwards from the board's edge: both boards read score, separator, winning score.</summary>
    List<string> Images()
    {
        List<string> images = [];
        if (winScore > 0)
            images.AddRange([.. Digits(winScore), "Sprit"]);
        images.AddRange(Digits(curScore));
        if (!isLeft)
            images.Reverse();
        return images;
    }

    IEnumerable<string> Digits(int score) => CommonFunction.GetDigits((uint)score, (uint)digitCount).Select(digit => $"{digit}");

    Sprite SpriteAt(int index)
    {
        if (index < digitSprites.Count)
            return digitSprites[index];
        var sprite = new SceneObject($"{index}", Object) { Layer = Object.Layer }.Add<Sprite>();
        sprite.Atlas = bg.Atlas;
        sprite.Depth = bg.Depth + 1;
        digitSprites.Add(sprite);
        return sprite;
    }
}
