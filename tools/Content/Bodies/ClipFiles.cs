using Courtlark.Content.Motion;

namespace Courtlark.Content.Bodies;

/// <summary>Writes the clips for the view, from the same recipes as the tracks of the match.</summary>
static class ClipFiles
{
    public static void Write(ClipSet clips, string output)
    {
        Write(clips.Lean, "tongyong-nv");
        Write(clips.Heavy, "Man2anim");

        void Write(IReadOnlyList<Clip> all, string folder) => Parallel.ForEach(all, clip =>
            ModelFile.WriteClip(Path.Combine(output, "Object", "Player", folder, "animation", clip.Name + ".glb"), clip));
    }
}
