namespace Engine;

/// <summary>A soft dark disc that keeps figures on the ground where the sun casts no shadows.</summary>
static class FootShadow
{
    static readonly Material material = new(Shader.BuiltIn("Projection"), "Foot shadow");

    public static void Add(View view, DrawList draws, Vector3 place, float radius)
    {
        var triangles = draws.Triangles;
        var first = triangles.Indices.Length;
        place.Y += 0.015f;
        var corner = triangles.AddVertex(place + new Vector3(-radius, 0, radius), new Vector2(0, 0), uint.MaxValue);
        triangles.AddVertex(place + new Vector3(radius, 0, radius), new Vector2(1, 0), uint.MaxValue);
        triangles.AddVertex(place + new Vector3(radius, 0, -radius), new Vector2(1, 1), uint.MaxValue);
        triangles.AddVertex(place + new Vector3(-radius, 0, -radius), new Vector2(0, 1), uint.MaxValue);
        triangles.AddTriangle(corner, corner + 1, corner + 2);
        triangles.AddTriangle(corner, corner + 2, corner + 3);
        draws.AddTriangles(new Draw { Material = material, Distance = view.DistanceTo(place), Order = -1 }, first);
    }
}
