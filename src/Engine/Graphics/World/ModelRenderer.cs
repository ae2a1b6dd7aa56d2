using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Shows a rigid or skinned mesh.</summary>
public abstract class ModelRenderer : Renderer
{
    // Model heights on the screen, in pixels. Below each height, the model uses its next coarser mesh. The lowest quality level doubles the heights.
    static readonly int[] lodHeights = [420, 150];

    // Minimum distance from the camera, in world units, at which hidden parts of a unit are shown. If another object is in front of a unit, the hidden part
    // appears in the color of the unit's side. In portraits, where the camera is nearer, it does not.
    const float MinHiddenDistance = 5.5f;

    static readonly Material shadow = new(Shader.BuiltIn("Shadow"));
    static readonly Material hiddenFriend = HiddenMaterial(1);
    static readonly Material hiddenEnemy = HiddenMaterial(0);

    readonly Material pose = new(Shader.BuiltIn("Shadow"), "Pose");
    float[] rows = [];

    [Authored(Optional = true)] public Mesh? Mesh { get; set; }

    /// <summary>True if a <see cref="Projector"/> also paints on the upper side of this model, as on the ground.</summary>
    [Authored] public bool TakesProjections { get; set; }

    /// <summary>Number of joints of the mesh.</summary>
    private protected abstract int JointCount { get; }

    /// <summary>Writes the matrix of each joint, from the rest pose to the current pose: three rows of four numbers for each joint.</summary>
    private protected abstract void WritePose(Span<Vector4> rows);

    /// <summary>
    /// Plane of the ground, which no part of the mesh enters. It consists of the upward direction (x, y, z) and the offset (w). Zero for a model that needs no
    /// such limit.
    /// </summary>
    private protected virtual Vector4 Floor => default;

    private protected virtual bool HasOutline => true;

    /// <summary>Returns the height of the model in world units. The smaller the model appears on the screen, the fewer triangles are rendered.</summary>
    private protected virtual float GetLodHeight(in Bounds box) => box.Size.Y;

    /// <summary>Maximum number of steps to a coarser level of detail.</summary>
    private protected virtual int MaxLodSteps => lodHeights.Length;

    /// <summary>Returns the mesh to render. Called before each rendering.</summary>
    private protected virtual Mesh Prepare(Mesh mesh) => mesh;

    internal static void WriteRows(Span<Vector4> rows, in Matrix4x4 matrix)
    {
        rows[0] = new Vector4(matrix.M11, matrix.M21, matrix.M31, matrix.M41);
        rows[1] = new Vector4(matrix.M12, matrix.M22, matrix.M32, matrix.M42);
        rows[2] = new Vector4(matrix.M13, matrix.M23, matrix.M33, matrix.M43);
    }

    internal override void Draw(View view, DrawList draws)
    {
        if (Mesh.OrNull() is not { } mesh || Bounds is var box && !view.IsInView(box)) return;
        var draw = Prepare(view, mesh, box);
        for (var i = 0; i < SharedMaterials.Count; i++)
        {
            if (SharedMaterials[i].OrNull() is not { } material) continue;
            draws.Add(draw with { Material = material, Queue = 0 });
            if (i != 0 || draw.Distance < MinHiddenDistance || !IsUnit(material)) continue;
            pose.Set("_OutlineWidth_Blocked", material.Get<float>("_OutlineWidth_Blocked"));
            var shape = Coarsest(mesh).GpuMesh;
            draws.Add(draw with { Mesh = shape, IndexCount = shape.IndexCount, Material = material.Get<float>("_IsFriend") > 0.5f ? hiddenFriend : hiddenEnemy });
        }
    }

    /// <summary>Returns a draw call that renders this mesh again, so that a <see cref="Projector"/> can show its image on the surface.</summary>
    internal Draw PrepareForPainting(View view, in Bounds box, Material overrides)
    {
        var draw = Prepare(view, Mesh!, box);
        overrides.Set("_Bones", rows);
        return draw with { Overrides = overrides };
    }

    internal virtual void DrawShadow(View view, DrawList draws)
    {
        // A model that dissolves loses its shadow halfway. A model that fades loses it shortly before it is invisible.
        if (RemainingOf("_DissolveValue") < 0.5f || RemainingOf("_Presence") < 0.05f) return;
        if (Mesh.OrNull() is { } mesh && Bounds is var box && view.IsInView(box)) draws.Add(Prepare(view, mesh, box, isShadow: true) with { Material = shadow });

        float RemainingOf(string value) => SharedMaterial is { } material && material.Has(value) ? material.Get<float>(value) : 1;
    }

    Draw Prepare(View view, Mesh mesh, in Bounds box, bool isShadow = false)
    {
        if (rows.Length != JointCount * 12) rows = new float[JointCount * 12];
        WritePose(MemoryMarshal.Cast<float, Vector4>(rows.AsSpan()));
        pose.Set("_Bones", rows);
        pose.Set("_Floor", Floor);
        pose.Set("_TakesShadows", ReceivesShadows ? 1 : 0);
        var draw = CreateDraw(view, box.Center);
        var lod = SelectLod(view, mesh, GetLodHeight(box), draw.Distance, MaxLodSteps);
        var gpuMesh = Prepare(isShadow && lod.CoarserMesh is { } coarse ? coarse : lod).GpuMesh;
        return draw with { Mesh = gpuMesh, IndexCount = gpuMesh.IndexCount, Depth = box.Size.Length() / 2, Overrides = pose, OmitsOutline = !HasOutline };
    }

    static Mesh SelectLod(View view, Mesh mesh, float height, float distance, int steps)
    {
        if (mesh.CoarserMesh is null) return mesh;
        var pixels = height * view.GetPixelsPerUnit(distance) * (Quality.Level == 0 ? 0.5f : 1);
        for (var i = 0; i < steps; i++)
            if (pixels < lodHeights[i] && mesh.CoarserMesh is { } coarse) mesh = coarse;
        return mesh;
    }

    private protected static Mesh Coarsest(Mesh mesh) => mesh.CoarserMesh is { } coarse ? Coarsest(coarse) : mesh;

    // Returns true for materials of units, which are also visible through objects in front of them. Only these materials have the value "_IsFriend".
    static bool IsUnit(Material material)
        => material.Has("_IsFriend") && (!material.Has("_BlockedSwitch") || material.Get<float>("_BlockedSwitch") != 0);

    static Material HiddenMaterial(float isFriend)
    {
        var material = new Material(Shader.BuiltIn("Hidden"));
        material.Set("_IsFriend", isFriend);
        return material;
    }
}
