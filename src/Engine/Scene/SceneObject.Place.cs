using System.Numerics;

namespace Courtlark.Engine;

public sealed partial class SceneObject
{
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 scale = Vector3.One;

    // Valid unless stale. What is below a stale object is stale as well, so a change stops at the first stale one.
    Matrix4x4 toWorld = Matrix4x4.Identity;
    Quaternion rotation = Quaternion.Identity;
    bool stale = true;
    int placeVersion;

    public Vector3 LocalPosition
    {
        get => localPosition;
        set
        {
            localPosition = value;
            Moved();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            localRotation = value;
            Moved();
        }
    }

    /// <summary>Degrees from 0 to 360 about the three axes, as in <see cref="Turn.By"/>.</summary>
    public Vector3 LocalAngles
    {
        get => Turn.Angles(localRotation);
        set => LocalRotation = Turn.By(value.X, value.Y, value.Z);
    }

    public Vector3 Scale
    {
        get => scale;
        set
        {
            scale = value;
            Moved();
        }
    }

    public Vector3 Position
    {
        get => ToWorld.Translation;
        set => LocalPosition = parent is null ? value : parent.FromWorld(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Place();
            return rotation;
        }
        set => LocalRotation = parent is null ? value : Quaternion.Normalize(Quaternion.Conjugate(parent.Rotation) * value);
    }

    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set => Rotation = Turn.Look(value);
    }

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Matrix4x4 ToWorld
    {
        get
        {
            Place();
            return toWorld;
        }
    }

    /// <summary>Differs from the last value read when the place in the world has changed since.</summary>
    internal int PlaceVersion
    {
        get
        {
            Place();
            return placeVersion;
        }
    }

    Vector3 WorldScale
    {
        get => parent is null ? scale : scale * parent.WorldScale;
        set
        {
            var above = parent?.WorldScale ?? Vector3.One;
            Scale = new(above.X == 0 ? 0 : value.X / above.X, above.Y == 0 ? 0 : value.Y / above.Y, above.Z == 0 ? 0 : value.Z / above.Z);
        }
    }

    public Vector3 FromWorld(Vector3 point) =>
        Matrix4x4.Invert(ToWorld, out var fromWorld) ? Vector3.Transform(point, fromWorld) : Vector3.Zero;

    void Moved()
    {
        if (stale)
            return;
        stale = true;
        foreach (var child in children)
            child.Moved();
    }

    void Place()
    {
        if (!stale)
            return;
        var local = Matrix4x4.CreateFromQuaternion(localRotation);
        local.M11 *= scale.X;
        local.M12 *= scale.X;
        local.M13 *= scale.X;
        local.M21 *= scale.Y;
        local.M22 *= scale.Y;
        local.M23 *= scale.Y;
        local.M31 *= scale.Z;
        local.M32 *= scale.Z;
        local.M33 *= scale.Z;
        local.Translation = localPosition;
        if (parent is null)
        {
            toWorld = local;
            rotation = localRotation;
        }
        else
        {
            parent.Place();
            toWorld = local * parent.toWorld;
            rotation = parent.rotation * localRotation;
        }
        stale = false;
        placeVersion++;
    }
}
