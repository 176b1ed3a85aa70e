namespace Courtlark.Engine;

/// <summary>Tells boxes in the world that somebody listens to which others have entered them, in each fixed step.</summary>
static class HitBoxes
{
    public static List<HitBox> All { get; } = [];

    public static void Meet()
    {
        for (var i = 0; i < All.Count; i++)
        {
            var box = All[i];
            if (box.Entered is null)
                continue;
            try
            {
                box.Notice(All);
            }
            catch (Exception error)
            {
                Log.Exception(error);
            }
        }
    }
}
