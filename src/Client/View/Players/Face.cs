namespace Courtlark.Client;

/// <summary>What a face shows instead of its own look.</summary>
/// <param name="Mouth">Metres: half its width, its opening, and how far its corners go up; then how much of the opening teeth fill, clenched at 1.</param>
/// <param name="Brows">Metres up in the middle and outside; then how far the lids close.</param>
/// <param name="Joy">How far brows, eyes and cheeks laugh with the mouth, up to 1. At -1 the brows look sad. Either hides the player's own stern brows.</param>
public sealed record Face(Vector4 Mouth, Vector3 Brows, float Joy = 0)
{
    public static readonly Face Own = new(Vector4.Zero, Vector3.Zero);
    public static readonly Face Laugh = new(new(0.038f, 0.031f, 0.016f, 0.32f), new(0.008f, 0.006f, 0.05f), 0.85f);
    public static readonly Face Grit = new(new(0.034f, 0.019f, -0.002f, 1), new(-0.004f, 0.002f, 0.2f));
    public static readonly Face Gasp = new(new(0.020f, 0.033f, 0, 0.18f), new(0.011f, 0.008f, 0));
    public static readonly Face Wince = new(new(0.036f, 0.021f, -0.007f, 1), new(0.007f, -0.003f, 0.68f));
    public static readonly Face Sulk = new(new(0.029f, 0.0014f, -0.011f, 0), new(0.009f, -0.005f, 0.15f), -1);

    public static Face? Find(string name) => typeof(Face).GetField(name)?.GetValue(null) as Face;

    /// <param name="paint">Takes a property of the shader, and its value.</param>
    public void Show(Action<string, Vector4> paint)
    {
        paint("_Mouth", Mouth);
        paint("_Brows", new(Brows, 0));
        paint("_Joy", new(Joy));
    }
}
