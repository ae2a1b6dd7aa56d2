namespace Engine;

/// <summary>Shows the puppet of its object in the midst of an interface. All parts of it must share a texture.</summary>
public sealed class PuppetImage : Graphic
{
    public override Texture? Texture => Get<Puppet>()?.Texture;

    public override void Build(TriangleList triangles)
    {
        Matrix4x4.Invert(Transform.World, out var toLocal);
        Get<Puppet>()?.AddTo(triangles, toLocal, Color);
    }

    // It moves in every frame.
    protected override void OnLateUpdate() => MarkChanged();
}
