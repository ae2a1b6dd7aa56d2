namespace Engine;

/// <summary>Shows the <see cref="Puppet"/> of the same object in the UI. All of its parts must use the same texture.</summary>
public sealed class PuppetImage : Graphic
{
    public override Texture? Texture => Get<Puppet>()?.Texture;

    public override void Build(TriangleList triangles)
    {
        Matrix4x4.Invert(Transform.World, out var toLocal);
        Get<Puppet>()?.AddTo(triangles, toLocal, Color);
    }

    // The puppet moves in every frame, so its triangles must be rebuilt.
    protected override void OnLateUpdate() => MarkChanged();
}
