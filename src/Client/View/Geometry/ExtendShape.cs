namespace Courtlark.Client;

/// <summary>Flat shapes on the ground, made of triangles.</summary>
public static class ExtendShape
{
    const float DEGREE = 0.017453292f;

    /// <summary>A piece of a ring, around +z until <see cref="Draw"/> turns it.</summary>
    public class Arc
    {
        public Vector3 forward;
        public Material? material;

        /// <summary>Degrees from edge to edge.</summary>
        public float angle = 40;
        public float radius_min = 4;
        public float radius_max = 7;
        public Vector3 center;
        public int quality = 15;
        public readonly Mesh mesh = new();

        public Arc()
        {
            mesh.Uv = [.. new Vector2[quality * 4]];
            mesh.Normals = [.. Enumerable.Repeat(Vector3.UnitY, quality * 4)];
            Build();
        }

        public void Build()
        {
            mesh.Points.Clear();
            mesh.Triangles.Clear();
            var step = angle / quality;
            for (var i = 0; i < quality; i++)
            {
                var from = WayAt(-angle / 2 + i * step);
                var to = WayAt(-angle / 2 + i * step + step);
                mesh.Points.AddRange([from * radius_min, from * radius_max, to * radius_max, to * radius_min]);
                mesh.Triangles.AddRange([4 * i, 4 * i + 1, 4 * i + 2, 4 * i + 2, 4 * i + 3, 4 * i]);
            }
            mesh.Changed();
        }

        static Vector3 WayAt(float degrees) => new(MathF.Sin(degrees * DEGREE), 0, MathF.Cos(degrees * DEGREE));

        public void Draw()
        {
            Build();
            if (material == null)
                return;
            var side = Vector3.Cross(Vector3.UnitZ, forward).Y;
            var turn = Turn.Angle(Vector3.UnitZ, forward) * (side == 0 ? 0 : MathF.Sign(side));
            var place = Matrix4x4.CreateFromQuaternion(Turn.About(Vector3.UnitY, turn)) * Matrix4x4.CreateTranslation(center);
            Engine.Draw.Mesh(mesh, place, material);
        }
    }

    /// <summary>A ribbon of equal sections along +z, centred on its start.</summary>
    public class Strip
    {
        readonly Vector3 mStartPos;
        readonly Mesh mesh = new();
        readonly Material? mMaterial;
        readonly MeshRenderer? mMeshFilter;
        readonly int mSectionCnt;
        readonly float mLength;
        readonly float mWidth;

        public Strip(int iSectionCnt, float fLength, float fWidth, Vector3 vStartPos, MeshRenderer? meshFilter, Material? material)
        {
            if (iSectionCnt == 0)
                Log.Error("mesh section count mustn't be zero.");
            (mSectionCnt, mLength, mWidth, mStartPos, mMeshFilter, mMaterial) = (iSectionCnt, fLength, fWidth, vStartPos, meshFilter, material);
            Reset(mLength, mWidth);
        }

        public void Reset(float length, float width)
        {
            var count = mSectionCnt == 0 ? 0 : 2 * mSectionCnt + 2;
            var points = new Vector3[count];
            var uv = new Vector2[count];
            mesh.Triangles.Clear();
            for (var i = 0; i < mSectionCnt; i++)
            {
                var first = 2 * i;
                for (var corner = 0; corner < 4; corner++)
                {
                    var (side, end) = (corner % 2, corner / 2);
                    points[first + corner] = mStartPos + new Vector3((side - 0.5f) * width, 0, (i + end) * length);
                    uv[first + corner] = new(side, end);
                }
                mesh.Triangles.AddRange([first, first + 2, first + 1, first + 2, first + 3, first + 1]);
            }
            mesh.Points = [.. points];
            mesh.Uv = [.. uv];
            mesh.Normals = [.. Enumerable.Repeat(Vector3.UnitY, count)];
            mesh.Changed();
            if (mMeshFilter == null)
                return;
            mMeshFilter.Mesh = mesh;
            if (mMaterial != null)
                mMeshFilter.SharedMaterial = mMaterial;
        }
    }
}
