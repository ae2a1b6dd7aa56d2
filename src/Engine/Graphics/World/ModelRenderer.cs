using System.Runtime.InteropServices;

namespace Engine;

/// <summary>Shows a mesh, bent by bones or stiff.</summary>
public abstract class ModelRenderer : Renderer
{
    // Figures that are lower than this on the screen, in pixels, do with fewer triangles.
    static readonly int[] levelHeights = [420, 150];

    // In a picture of their faces a shape in plain colour would be in the way.
    const float NearestHidden = 5.5f;

    static readonly Material shadow = new(Shader.BuiltIn("Shadow"));
    static readonly Material hiddenFriend = HiddenMaterial(1);
    static readonly Material hiddenEnemy = HiddenMaterial(0);

    readonly Material pose = new(Shader.BuiltIn("Shadow"), "Pose");
    float[] rows = [];

    [Authored(Optional = true)] public Mesh? Mesh { get; set; }

    /// <summary>Projectors paint its upper side as they do the ground.</summary>
    [Authored] public bool TakesProjections { get; set; }

    /// <summary>How many bones carry the mesh.</summary>
    private protected abstract int BoneCount { get; }

    /// <summary>Where each bone moves a point of the mesh at rest: three rows of four numbers a bone.</summary>
    private protected abstract void WritePose(Span<Vector4> rows);

    /// <summary>The plane below which nothing of it reaches, or zero.</summary>
    private protected virtual Vector4 Floor => default;

    private protected virtual bool HasLines => true;

    /// <summary>How high a single thing in it is, which decides how fine it has to be.</summary>
    private protected virtual float HeightIn(in Bounds box) => box.Size.Y;

    /// <summary>How many times it may be exchanged for a coarser shape.</summary>
    private protected virtual int MostSteps => levelHeights.Length;

    /// <summary>Called before a shape is drawn.</summary>
    private protected virtual Mesh Prepare(Mesh seen) => seen;

    internal static void WriteRows(Span<Vector4> rows, in Matrix4x4 move)
    {
        rows[0] = new Vector4(move.M11, move.M21, move.M31, move.M41);
        rows[1] = new Vector4(move.M12, move.M22, move.M32, move.M42);
        rows[2] = new Vector4(move.M13, move.M23, move.M33, move.M43);
    }

    internal override void Draw(View view, DrawList draws)
    {
        if (Mesh.OrNull() is not { } mesh || Bounds is var box && !view.MaySee(box)) return;
        var draw = Prepare(view, mesh, box);
        for (var i = 0; i < SharedMaterials.Count; i++)
        {
            if (SharedMaterials[i].OrNull() is not { } material) continue;
            draws.Add(draw with { Material = material, Queue = 0 });
            if (i != 0 || draw.Distance < NearestHidden || !IsShownWhenHidden(material)) continue;
            pose.Set("_OutlineWidth_Blocked", material.Get<float>("_OutlineWidth_Blocked"));
            var shape = Coarsest(mesh).Card;
            draws.Add(draw with { Mesh = shape, IndexCount = shape.IndexCount, Material = material.Get<float>("_IsFriend") > 0.5f ? hiddenFriend : hiddenEnemy });
        }
    }

    /// <summary>Its shape once more, for what a projector paints on it.</summary>
    internal Draw PrepareForPainting(View view, in Bounds box, Material own)
    {
        var draw = Prepare(view, Mesh!, box);
        own.Set("_Bones", rows);
        return draw with { Own = own };
    }

    internal virtual void DrawShadow(View view, DrawList draws)
    {
        // Of what falls to ash, the shadow goes halfway, and of what fades with the last of it.
        if (LeftOf("_DissolveValue") < 0.5f || LeftOf("_Presence") < 0.05f) return;
        if (Mesh.OrNull() is { } mesh && Bounds is var box && view.MaySee(box)) draws.Add(Prepare(view, mesh, box, isShadow: true) with { Material = shadow });

        float LeftOf(string value) => SharedMaterial is { } material && material.Has(value) ? material.Get<float>(value) : 1;
    }

    Draw Prepare(View view, Mesh mesh, in Bounds box, bool isShadow = false)
    {
        if (rows.Length != BoneCount * 12) rows = new float[BoneCount * 12];
        WritePose(MemoryMarshal.Cast<float, Vector4>(rows.AsSpan()));
        pose.Set("_Bones", rows);
        pose.Set("_Floor", Floor);
        pose.Set("_TakesShadows", ReceivesShadows ? 1 : 0);
        var draw = Place(view, box.Center);
        var seen = LevelFor(view, mesh, HeightIn(box), draw.Distance, MostSteps);
        var card = Prepare(isShadow && seen.Coarse is { } coarse ? coarse : seen).Card;
        return draw with { Mesh = card, IndexCount = card.IndexCount, Depth = box.Size.Length() / 2, Own = pose, HasNoLines = !HasLines };
    }

    static Mesh LevelFor(View view, Mesh mesh, float height, float distance, int steps)
    {
        if (mesh.Coarse is null) return mesh;
        var pixels = height * view.PixelsAt(distance) * (Quality.Level == 0 ? 0.5f : 1);
        for (var i = 0; i < steps; i++)
            if (pixels < levelHeights[i] && mesh.Coarse is { } coarse) mesh = coarse;
        return mesh;
    }

    private protected static Mesh Coarsest(Mesh mesh) => mesh.Coarse is { } coarse ? Coarsest(coarse) : mesh;

    // Units carry the mark of their side; scenery and previews do not.
    static bool IsShownWhenHidden(Material material)
        => material.Has("_IsFriend") && (!material.Has("_BlockedSwitch") || material.Get<float>("_BlockedSwitch") != 0);

    static Material HiddenMaterial(float isFriend)
    {
        var material = new Material(Shader.BuiltIn("Hidden"));
        material.Set("_IsFriend", isFriend);
        return material;
    }
}
