namespace Courtlark.Client;

/// <summary>The sounds of a ranked result: its stars, grades and the scream dial. They mix with each other.</summary>
static class RankedSounds
{
    const uint CHANNEL = 1;

    public static void Play(string path)
    {
        var audio = AudioManager.Instance;
        if (audio.GetClip(path, ResourceTag.etSoundEffect) is { } clip)
            audio.PlaySound(clip, CHANNEL);
    }
}
