namespace Kelto.Editors;

/// <summary>Draws the graphic on the same object with a shader of its own.</summary>
public sealed class ShaderSample : Component
{
    [Authored] public Shader shader = null!;

    protected override void OnCreated() => Get<Graphic>()!.Material = new Material(shader);
}
