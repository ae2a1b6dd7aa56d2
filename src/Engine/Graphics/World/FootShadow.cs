namespace Engine;

/// <summary>
/// A soft dark disc under the feet of a character, independent of the sun's shadows. Units in battle have a ring around it, in the color of their side.
/// </summary>
static class FootShadow
{
    static readonly Material withoutRing = Make(Color.Clear), friend = Make(Color.Parse("#7CF0CCE0")), enemy = Make(Color.Parse("#FF6A4A78"));

    public static void Add(View view, DrawList draws, Vector3 position, float radius, Material characterMaterial)
    {
        var first = draws.Triangles.Indices.Length;
        position.Y += 0.015f;
        draws.Triangles.AddQuad(position, Vector3.UnitX * radius, Vector3.UnitZ * radius, new Rect(0, 0, 1, 1), uint.MaxValue);
        var material = !characterMaterial.Has("_IsFriend") ? withoutRing : characterMaterial.Get<float>("_IsFriend") > 0.5f ? friend : enemy;
        draws.AddTriangles(new Draw { Material = material, Distance = view.DistanceTo(position), Order = -1 }, first);
    }

    static Material Make(Color ring)
    {
        var material = new Material(Shader.BuiltIn("Projection"), "Foot shadow");
        material.Set("_Shape", 5f);
        material.Set("_MainColor", new Color(0.08f, 0.04f, 0.16f, 0.95f));
        material.Set("_EdgeColor", ring);
        return material;
    }
}
