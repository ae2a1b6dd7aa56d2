namespace Engine;

/// <summary>A soft dark disc that keeps figures on the ground, wherever the sun throws their shadows.</summary>
static class FootShadow
{
    static readonly Material material = Make();

    public static void Add(View view, DrawList draws, Vector3 place, float radius)
    {
        var first = draws.Triangles.Indices.Length;
        place.Y += 0.015f;
        draws.Triangles.AddQuad(place, Vector3.UnitX * radius, Vector3.UnitZ * radius, new Rect(0, 0, 1, 1), uint.MaxValue);
        draws.AddTriangles(new Draw { Material = material, Distance = view.DistanceTo(place), Order = -1 }, first);
    }

    static Material Make()
    {
        var made = new Material(Shader.BuiltIn("Projection"), "Foot shadow");
        made.Set("_MainColor", new Color(0.08f, 0.04f, 0.16f, 0.95f));
        return made;
    }
}
