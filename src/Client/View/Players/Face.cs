namespace Courtlark.Client;

/// <summary>What a face shows instead of its own look.</summary>
/// <param name="Mouth">
/// Metres: half its width, its opening, and how far its corners go up; then how much of the opening teeth fill, clenched at 1. Below 0 the tongue is out.
/// </param>
/// <param name="Brows">Metres up in the middle and outside; then how far the lids close, and how much more one corner of the mouth goes up than the other.</param>
/// <param name="Joy">How far brows, eyes and cheeks laugh with the mouth, up to 1. At -1 the brows look sad. Either hides the player's own stern brows.</param>
public sealed record Face(Vector4 Mouth, Vector4 Brows, float Joy = 0)
{
    /// <summary>Metres that he looks to his left and up; then his left and his right eye: 1 closed by laughter, -1 with drooping lids.</summary>
    public Vector4 Eyes { get; init; }

    /// <summary>How full of air his cheeks are, up to 1.</summary>
    public float Blown { get; init; }

    public static readonly Face Own = new(Vector4.Zero, Vector4.Zero);

    public static readonly Face Laugh = new(new(0.042f, 0.038f, 0.018f, 0.28f), new(0.008f, 0.006f, 0.05f, 0), 0.85f);
    public static readonly Face Beam = new(new(0.042f, 0.019f, 0.019f, 0.97f), new(0.007f, 0.005f, 0.05f, 0), 0.8f);
    public static readonly Face Smile = new(new(0.039f, 0.0028f, 0.018f, 0), new(0.006f, 0.005f, 0.08f, 0), 0.8f);
    public static readonly Face Crow = new(new(0.042f, 0.041f, 0.019f, 0.25f), new(0.010f, 0.007f, 0, 0), 0.9f) { Eyes = new(0, 0, 1, 1) };
    public static readonly Face Bliss = new(new(0.040f, 0.014f, 0.019f, 0.97f), new(0.009f, 0.005f, 0, 0), 0.8f) { Eyes = new(0, 0, 1, 1) };
    public static readonly Face Shout = new(new(0.034f, 0.050f, 0.012f, 0.22f), new(0.012f, 0.010f, 0, 0), 0.5f);
    public static readonly Face Wink = new(new(0.040f, 0.028f, 0.018f, 0.45f), new(0.008f, 0.006f, 0, -0.3f), 0.7f) { Eyes = new(0, 0, 1, 0) };
    public static readonly Face Cheeky = new(new(0.039f, 0.026f, 0.017f, -1), new(0.009f, 0.007f, 0, 0), 0.7f) { Eyes = new(0, 0, 0, 1) };
    public static readonly Face Grin = new(new(0.039f, 0.017f, 0.016f, 0.95f), new(0.006f, 0.006f, 0.1f, 0.3f), 0.6f);

    public static readonly Face Grit = new(new(0.034f, 0.019f, -0.002f, 1), new(-0.004f, 0.002f, 0.2f, 0));
    public static readonly Face Wince = new(new(0.036f, 0.021f, -0.007f, 1), new(0.007f, -0.003f, 0.68f, 0));
    public static readonly Face Gasp = new(new(0.020f, 0.033f, 0, 0.18f), new(0.011f, 0.008f, 0, 0));

    public static readonly Face BittenLip = new(new(0.023f, 0.010f, -0.006f, 0.95f), new(0.009f, -0.004f, 0.1f, 0), -1);
    public static readonly Face Sulk = new(new(0.029f, 0.0014f, -0.011f, 0), new(0.009f, -0.005f, 0.15f, 0), -1);
    public static readonly Face RolledEyes = new(new(0.027f, 0.0014f, -0.004f, 0), new(0.009f, 0.005f, 0.05f, 0.6f), -1) { Eyes = new(-0.003f, 0.009f, 0, 0) };
    public static readonly Face BlownCheeks = new(new(0.008f, 0.005f, 0, 0), new(0.010f, -0.003f, 0.1f, 0), -1) { Blown = 1 };
    public static readonly Face Sigh = new(new(0.017f, 0.009f, -0.004f, 0), new(0.011f, -0.004f, 0, 0), -1) { Eyes = new(0, 0, -1, -1) };
    public static readonly Face Rue = new(new(0.027f, 0.0014f, -0.007f, 0), new(0.007f, -0.002f, 0.1f, 0.7f), -1) { Eyes = new(0.004f, -0.006f, 0, 0) };

    public static Face? Find(string name) => typeof(Face).GetField(name)?.GetValue(null) as Face;

    /// <param name="paint">Takes a property of the shader, and its value.</param>
    public void Show(Action<string, Vector4> paint)
    {
        paint("_Mouth", Mouth);
        paint("_Brows", Brows);
        paint("_Eyes", Eyes);
        paint("_Joy", new(Joy));
        paint("_Blown", new(Blown));
    }
}
