namespace Courtlark.Client.Tests;

/// <summary>Somebody at the keyboard: every frame he says which keys he holds, and all others are let go.</summary>
sealed class Pupil
{
    const float DEAD_ZONE = 0.25f;

    HashSet<Key> held = [];
    int frame;

    static Player Man => InputReader.Instance.player!;

    public void Hold(params IEnumerable<Key> keys)
    {
        frame++;
        HashSet<Key> wanted = [.. keys];
        foreach (var key in held.Except(wanted))
            Input.Send(key, false);
        foreach (var key in wanted.Except(held))
            Input.Send(key, true);
        held = wanted;
    }

    /// <summary>Presses the key again and again, with time to read in between.</summary>
    public Key[] Tap(Key key) => frame % 40 >= 34 ? [key] : [];

    public static Key[] RunTo(Vector3 target)
    {
        var way = target - IM.Utils.Convert(Man.position);
        return [.. Along(way.X, Key.A, Key.D), .. Along(way.Z, Key.S, Key.W)];

        static Key[] Along(float distance, Key less, Key more) => MathF.Abs(distance) < DEAD_ZONE ? [] : [distance < 0 ? less : more];
    }

    public static Key[] RunTo(string spot) => RunTo(Scenes.Find(spot)!.Position);

    /// <summary>Holds the key until the meter is in the green.</summary>
    public Key[] Shoot()
    {
        var isGreen = Man.shootStrength is { unfinished: true } meter && meter.GetShootOpportunity(Man) == ShootStrength.Opportunity.Perfect;
        return !Man.m_bWithBall || isGreen ? [] : held.Contains(Key.J) ? [Key.J] : Tap(Key.J);
    }
}
