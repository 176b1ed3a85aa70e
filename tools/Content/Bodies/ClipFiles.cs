using Courtlark.Content.Motion;

namespace Courtlark.Content.Bodies;

/// <summary>Writes the clips for the view, from the same recipes as the tracks of the match.</summary>
static class ClipFiles
{
    /// <summary>Poses that screens show as well; they ask for them in a folder of their own.</summary>
    static readonly string[] forHalls =
        ["UIidle", "posG1", "posG2", "posG3", "posG4", "posG5", "posG6", "posM1", "posM2", "posM3", "posM4", "posM5", "posCourier"];

    public static void Write(ClipSet clips, string output)
    {
        Write(clips.Lean, "tongyong-nv");
        Write(clips.Heavy, "Man2anim");

        void Write(IReadOnlyList<Clip> all, string folder) => Parallel.ForEach(all.Where(clip => !clip.Name.EndsWith(ClipSet.Seen)), clip =>
        {
            ModelFile.WriteClip(PathOf(clip.InPlaceOf != null ? "SpecialAction" : "animation"), all.FirstOrDefault(other => other.Name == clip.Name + ClipSet.Seen) ?? clip);
            if (forHalls.Contains(clip.Name))
                ModelFile.WriteClip(PathOf("non_battle_ani"), clip);

            string PathOf(string kind) => Path.Combine(output, "Object", "Player", folder, kind, clip.Name + ".glb");
        });
    }
}
