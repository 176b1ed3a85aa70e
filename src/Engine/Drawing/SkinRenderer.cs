namespace Courtlark.Engine;

/// <summary>A mesh that follows bones. They stand anywhere in the tree, also in another body's skeleton.</summary>
public sealed class SkinRenderer : Renderer
{
    List<SceneObject>? movedBones;
    ClipPlayer? mover;

    [Setting] public Mesh? Mesh { get; set; }
    [Setting] public List<SceneObject> Bones { get; set; } = [];

    internal override void Collect(DrawList list)
    {
        if (Mesh == null || SharedMaterial is not { } material)
            return;
        if (Mesh.IsSkinned)
        {
            if (list.Add(Mesh, material, Bones, SortingOrder, CastsShadows, ReceivesShadows))
                TellMover();
        }
        else
            list.Add(Mesh, material, Object.ToWorld, SortingOrder, CastsShadows, ReceivesShadows);
    }

    /// <summary>Tells the clip player that its bones are seen, as it may rest otherwise.</summary>
    void TellMover()
    {
        if (movedBones != Bones)
            (movedBones, mover) = (Bones, Bones[0].GetAbove<ClipPlayer>());
        if (mover is not null)
            mover.LastSeen = Clock.Frame;
    }
}
