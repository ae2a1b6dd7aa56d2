namespace Kelto.Editors;

/// <summary>Renders the graphic on the same object with another shader.</summary>
public sealed class ShaderSample : Component
{
    [Authored] public Shader shader = null!;

    protected override void OnCreated() => Get<Graphic>()!.Material = new Material(shader);
}
