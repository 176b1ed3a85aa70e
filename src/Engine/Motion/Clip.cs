namespace Courtlark.Engine;

/// <summary>Moves bones, or places, alphas and colours of a screen.</summary>
public sealed class Clip : Asset
{
    internal Clip(Tracks tracks) => Tracks = tracks;

    internal Tracks Tracks { get; }

    public float Length => Tracks.Length;
    public Wrap Wrap { get; set; }

    /// <summary>In any order; a player sends them to the components of its object.</summary>
    public List<ClipEvent> Events { get; } = [];

    /// <summary>Poses an object at once, without a player.</summary>
    public void Pose(SceneObject what, float time)
    {
        var mix = new PoseMix(what);
        mix.Add(Tracks, Wrapped(time, Wrap), 1, null);
        mix.EndLayer();
        mix.Write();
    }

    internal Clip Copy(string name)
    {
        var copy = new Clip(Tracks) { Name = name, Wrap = Wrap };
        copy.Events.AddRange(Events);
        return copy;
    }

    /// <summary>The moment of the clip that a running time shows.</summary>
    internal float Wrapped(float time, Wrap wrap)
    {
        if (Length <= 0)
            return 0;
        return wrap switch
        {
            Wrap.Loop => time - MathF.Floor(time / Length) * Length,
            Wrap.PingPong => Length - MathF.Abs(time - MathF.Floor(time / (2 * Length)) * 2 * Length - Length),
            _ => Math.Clamp(time, 0, Length),
        };
    }
}

/// <summary>Calls a method of the components beside the player; the text goes along when the method takes one.</summary>
public readonly record struct ClipEvent(float Time, string Method, string? Text = null);

/// <summary>Once: the clip ends, and its last pose stays. Default: as the clip says, else once.</summary>
public enum Wrap
{ Default, Once, Loop, PingPong }
