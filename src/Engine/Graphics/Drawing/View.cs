namespace Engine;

/// <summary>Position, direction and target from which the scene is rendered.</summary>
sealed class View
{
    // Flips the image vertically: the first row of a texture is its upper edge, but OpenGL renders the lower edge first.
    static readonly Matrix4x4 flipped = Matrix4x4.CreateScale(1, -1, 1);

    public Camera? Camera { get; private set; }

    /// <summary>Increases with every change of the view.</summary>
    public int Number { get; private set; }

    public RenderTexture Target { get; private set; } = null!;

    /// <summary>Matrix from world space to clip space.</summary>
    public Matrix4x4 Matrix { get; private set; }

    public Vector3 Eye { get; private set; }

    public Vector3 Forward { get; private set; }

    public float DistanceTo(Vector3 point) => Vector3.Dot(point - Eye, Forward);

    public void SetCamera(Camera camera, RenderTexture target)
    {
        (Camera, Target) = (camera, target);
        (Eye, Forward) = (camera.Transform.Position, camera.Transform.Forward);
        var view = camera.View;
        Matrix = view * camera.Projection * flipped;
        Upload(view);
    }

    /// <summary>Sets up the view for shapes whose positions are in pixels, counted from the lower left corner of the target.</summary>
    public void SetPixelSpace(RenderTexture target)
    {
        (Camera, Target) = (null, target);
        (Eye, Forward) = (Vector3.Zero, Vector3.UnitZ);
        Matrix = new Matrix4x4(2f / target.Width, 0, 0, 0, 0, -2f / target.Height, 0, 0, 0, 0, 0, 0, -1, 1, 0, 1);
        Upload(Matrix4x4.Identity);
    }

    /// <summary>Returns the area of the target that some triangles can touch, in pixels from the top.</summary>
    public (Vector2 Min, Vector2 Max) GetPixelArea(ReadOnlySpan<Vertex> shape)
    {
        var size = new Vector2(Target.Width, Target.Height);
        var (min, max) = (size, Vector2.Zero);
        foreach (var vertex in shape)
        {
            var point = Vector4.Transform(vertex.Position, Matrix);
            if (point.W <= 0) return (Vector2.Zero, size);
            var pixel = (new Vector2(point.X, point.Y) / point.W + Vector2.One) / 2 * size;
            (min, max) = (Vector2.Min(min, pixel), Vector2.Max(max, pixel));
        }
        return (Round(Vector2.Max(min, Vector2.Zero), MathF.Floor), Round(Vector2.Min(max, size), MathF.Ceiling));

        static Vector2 Round(Vector2 v, Func<float, float> round) => new(round(v.X), round(v.Y));
    }

    /// <summary>Finds the last opaque rectangle that fills the view. Returns the position of its first index in the list; null if there is none.</summary>
    public static int? FindFullScreenQuad(in Matrix4x4 view, TriangleList triangles, int firstIndex, int indexCount)
    {
        const int indicesPerQuad = 6;
        for (var i = firstIndex + indexCount - indicesPerQuad; i >= firstIndex; i -= indicesPerQuad)
            if (FillsView(view, triangles.GetVertices(i, indicesPerQuad))) return i;
        return null;
    }

    /// <summary>
    /// Returns whether a shape is an opaque rectangle that fills the view. Each of its corners must be outside of a different corner of the view.
    /// </summary>
    static bool FillsView(in Matrix4x4 view, ReadOnlySpan<Vertex> shape)
    {
        const float edge = 0.9999f;
        if (shape.Length != 4) return false;
        var corners = 0;
        foreach (var vertex in shape)
        {
            var point = Vector4.Transform(vertex.Position, view);
            if (vertex.Color >> 24 < 255 || MathF.Min(MathF.Abs(point.X), MathF.Abs(point.Y)) < edge * point.W) return false;
            corners |= 1 << (point.X > 0 ? 1 : 0) + (point.Y > 0 ? 2 : 0);
        }
        return corners == 0b1111;
    }

    void Upload(in Matrix4x4 view)
    {
        Number++;
        Device.SetView(new ViewBlock(
            Matrix,
            view,
            new Vector4(Eye, 1),
            new Vector4(Target.Width, Target.Height, 1f / Target.Width, 1f / Target.Height),
            new Vector4(Clock.Time, Clock.UnscaledTime, 0, 0)));
    }

    public void Render(in Draw draw, GpuMesh mesh)
    {
        var shader = draw.Shader ?? draw.Material.Shader;
        if (Camera?.Replacement.OrNull() is { } replacement)
        {
            if (Camera.ReplacementTag is { } tag && !HasSameTag(shader, replacement, tag)) return;
            shader = replacement;
        }
        foreach (var pass in shader.Passes)
            if (!draw.OmitsOutline || pass.Name != "line") Render(draw, mesh, shader, pass);
    }

    public static void Render(in Draw draw, GpuMesh mesh, Shader shader, ShaderPass pass)
    {
        var program = GpuProgram.Get(shader, pass, draw.Mask is not null);
        if (!program.IsValid) return;
        Device.SetState(pass.State);
        Device.UseProgram(program.Id);
        program.SetValues(draw.Material, draw.Overrides, draw.Texture);
        if (draw.Mask is { } mask) program.SetMask(mask, draw.IsOutsideMask);
        Device.Draw(mesh, draw.FirstIndex, draw.IndexCount);
    }

    static bool HasSameTag(Shader a, Shader b, string tag) => a.Tags.TryGetValue(tag, out var value) && b.Tags.GetValueOrDefault(tag) == value;
}
