using System.Numerics;
using Courtlark.Engine;

namespace Courtlark.Play;

/// <summary>A dressed player who only moves: a body with the skinned parts of its head and clothes.</summary>
static class Figure
{
    /// <param name="worn">Paths below Object, such as Fashion/lean_upper_tank.</param>
    public static SceneObject Place(string body, string skin, string head, Vector3 place, float turn, params ReadOnlySpan<string> worn)
    {
        var figure = Assets.Load<SceneObject>("Object/Player/body/" + body)!.Copy();
        figure.Position = place;
        figure.Rotation = Turn.By(0, turn, 0);
        if (Assets.Load<Material>($"Object/Player/body/Materials/Skin_{skin}01") is { } material)
            foreach (var part in figure.AllBelow<SkinRenderer>())
                part.SharedMaterial = material;
        PutOn(figure, $"Object/Player/head/{head}/{head}");
        foreach (var item in worn)
            PutOn(figure, $"Object/Fashion/{item}/{item}");
        Merge(figure);
        return figure;
    }

    /// <summary>One mesh with one texture: one draw for the whole player.</summary>
    static void Merge(SceneObject figure)
    {
        var parts = figure.AllBelow<SkinRenderer>();
        var places = new List<Rect>();
        var texture = Texture.Pack([.. parts.Select(part => part.SharedMaterial!.MainTexture!)], 512, 1024, places);
        var whole = figure.Add<SkinRenderer>();
        whole.SharedMaterial = new(parts[0].SharedMaterial!) { MainTexture = texture };
        whole.Mesh = Mesh.Merge([.. parts.Select(part => part.Mesh!)], places);
        var head = places[parts.FindIndex(part => part.SharedMaterial!.Name.StartsWith("Face"))];
        whole.SharedMaterial.Set("_Head", new Vector4(head.X, head.Y, head.Width, head.Height));
        whole.Bones = [.. parts.SelectMany(part => part.Bones)];
        foreach (var part in parts)
            part.Object.Active = false;
    }

    /// <summary>Plays a clip from any moment; one that is above the others moves only the upper body and the ball.</summary>
    public static ClipState Play(SceneObject figure, string clip, float at = 0, string build = "tongyong-nv", bool isAbove = false)
    {
        var player = figure.Need<ClipPlayer>();
        var state = player.State(clip) ?? player.Add(Load("animation") ?? Load("SpecialAction")!, clip);
        if (isAbove)
        {
            state.Layer = 1;
            state.Only.AddRange([figure.Need("root/Bip001/Bip001 Pelvis/Bip001 Spine"), figure.Need("root/ball")]);
        }
        player.Play(clip);
        state.Time = at;
        return state;

        Clip? Load(string folder) => Assets.Load<Clip>($"Object/Player/{build}/{folder}/{clip}");
    }

    static void PutOn(SceneObject figure, string path)
    {
        if (Assets.Load<SceneObject>(path) is not { } item)
            return;
        var copy = item.Copy();
        foreach (var part in copy.AllBelow<SkinRenderer>())
        {
            part.Bones = part.Bones.ConvertAll(bone => figure.FindBelow(bone.Name) ?? figure);
            part.Object.Parent = figure;
        }
        copy.DestroyNow();
        foreach (var covered in figure.Children)
            if (path.Contains("hoodie") && covered.Name.EndsWith("_arms") || (path.Contains("joggers") || path.Contains("track")) && covered.Name.EndsWith("_legs"))
                covered.Active = false;
    }
}
