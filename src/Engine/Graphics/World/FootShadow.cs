namespace Engine;

/// <summary>A soft dark disc that keeps figures on the ground where the sun casts no shadows.</summary>
static class FootShadow
{
    static readonly Material material = new(Shader.BuiltIn("Projection"), "Foot shadow");

    public static void Add(View view, DrawList draws, Vector3 place, float radius)
    {
        var first = draws.Triangles.Indices.Length;
        place.Y += 0.015f;
        draws.Triangles.AddQuad(place, Vector3.UnitX * radius, Vector3.UnitZ * radius, new Rect(0, 0, 1, 1), uint.MaxValue);
        draws.AddTriangles(new Draw { Material = material, Distance = view.DistanceTo(place), Order = -1 }, first);
    }
}
