namespace Engine;

/// <summary>Shows the <see cref="Puppet"/> of the same object in the scene. All of its parts must use the same texture.</summary>
public sealed class PuppetRenderer : Renderer
{
    static readonly Material defaultMaterial = new(Shader.Default);

    public override Bounds Bounds
    {
        get
        {
            var area = Get<Puppet>()?.Area ?? default;
            return Bounds.Around(new Vector3(area.Center, 0), new Vector3(area.Size, 0)).Transform(Transform.World);
        }
    }

    internal override void Draw(View view, DrawList draws)
    {
        if (Get<Puppet>() is not { Color.A: > 0, Texture: { } texture } puppet) return;
        var first = draws.Triangles.Indices.Length;
        puppet.AddTo(draws.Triangles, Matrix4x4.Identity, Color.White);
        draws.AddTriangles(CreateDraw(view, Transform.Position) with { Material = SharedMaterial.OrNull() ?? defaultMaterial, Texture = texture }, first);
    }
}
