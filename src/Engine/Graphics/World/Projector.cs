namespace Engine;

/// <summary>
/// Projects a flat shape along its forward direction onto the ground, such as a range circle, a sector or a soft shadow. It also paints on models with
/// <see cref="ModelRenderer.TakesProjections"/>.
/// </summary>
public sealed class Projector : Renderer
{
    // Height of the shape above the ground. It prevents flickering.
    const float heightAboveGround = 0.02f;

    static readonly Material defaultMaterial = new(Shader.BuiltIn("Projection"));

    static readonly Shader onTop = Shader.BuiltIn("ProjectionOnTop");

    readonly Material groundArea = new(Shader.BuiltIn("Projection"), "Area");
    readonly List<Material> modelAreas = [];

    /// <summary>The projected image; null for the shape that the material defines.</summary>
    [Authored(Optional = true)] public Sprite? Picture { get; set; }

    /// <summary>Half the height of the projected texture, in world units.</summary>
    [Authored] public float OrthographicSize { get; set; } = 1;

    /// <summary>Width divided by height.</summary>
    [Authored] public float AspectRatio { get; set; } = 1;

    /// <summary>Maximum distance to the ground, in world units.</summary>
    [Authored] public float FarClipPlane { get; set; } = 100;

    /// <summary>Height of the ground, in world units.</summary>
    [Authored] public float Ground { get; set; }

    public override Bounds Bounds => Bounds.Around(GetCenter(Ground), new Vector3(OrthographicSize * MathF.Max(1, AspectRatio) * 2, 0, OrthographicSize * MathF.Max(1, AspectRatio) * 2));

    Vector3 GetCenter(float height)
    {
        var (position, forward) = (Transform.Position, Transform.Forward);
        var distance = MathF.Abs(forward.Y) < 0.01f ? 0 : (height - position.Y) / forward.Y;
        return (position + forward * distance) with { Y = height + heightAboveGround };
    }

    internal override void Draw(View view, DrawList draws)
    {
        var material = SharedMaterial.OrNull() ?? defaultMaterial;
        if (OrthographicSize <= 0) return;
        var (up, right) = (Flat(Transform.Up) * OrthographicSize, Flat(Transform.Right) * (OrthographicSize * AspectRatio));
        PaintModels(view, draws, material, up, right);
        if (!Reaches(Ground)) return;
        var center = GetCenter(Ground);
        var first = draws.Triangles.Indices.Length;
        draws.Triangles.AddQuad(center, right, up, new Rect(0, 0, 1, 1), uint.MaxValue);
        SetArea(groundArea, material);
        draws.AddTriangles(CreateDraw(view, center) with { Material = material, Overrides = groundArea, Order = Order - 1 }, first);
    }

    void PaintModels(View view, DrawList draws, Material material, Vector3 up, Vector3 right)
    {
        var count = 0;
        var reach = Vector3.Abs(up) + Vector3.Abs(right);
        foreach (var renderer in Running)
        {
            if (renderer is not ModelRenderer { TakesProjections: true, Mesh: not null } model || model.Bounds is var box && !Reaches(box.Max.Y)) continue;
            var center = GetCenter(box.Max.Y);
            var (low, high) = (box.Min - reach, box.Max + reach);
            if (center.X < low.X || center.X > high.X || center.Z < low.Z || center.Z > high.Z) continue;

            if (count == modelAreas.Count) modelAreas.Add(new Material(onTop, "Top"));
            var modelArea = modelAreas[count++];
            SetArea(modelArea, material);
            modelArea.Set("_Middle", new Vector4(center, 0));
            modelArea.Set("_Across", new Vector4(right / right.LengthSquared(), 0));
            modelArea.Set("_Along", new Vector4(up / up.LengthSquared(), 0));
            var draw = CreateDraw(view, center);
            draws.Add(model.PrepareForPainting(view, box, modelArea) with { Material = material, Shader = onTop, SortingLayer = draw.SortingLayer, Order = Order - 1 });
        }
    }

    /// <summary>Returns whether a surface at this height is below the projector and not too far away.</summary>
    bool Reaches(float height) => Transform.Position.Y - height is var distance && distance >= -heightAboveGround && distance <= FarClipPlane;

    void SetArea(Material area, Material material)
    {
        // The game limits the shape to a circle by setting the value "border" of the material. The shader reads this value as "_Border".
        area.Set("_Border", material.Get<Vector4>("border"));
        area.Set("_Aspect", AspectRatio);
        if (Picture.OrNull() is not { } picture) return;
        area.Set("_Picture", picture.Texture);
        area.Set("_Part", new Vector4(picture.Uv.Min, picture.Uv.Width, picture.Uv.Height));
    }

    static Vector3 Flat(Vector3 direction) => (direction with { Y = 0 }).Normalized();
}
