/*
 * Recolors the mesh in place, including copies added by effects that ran earlier, and keeps the
 * opacity each vertex already has.
 */
namespace Engine;

/// <summary>Colors each character with a vertical gradient.</summary>
public sealed class TextGradient : TextEffect
{
    [Authored] public Color Top { get; set => Change(ref field, value); } = Color.White;

    [Authored] public Color Foot { get; set => Change(ref field, value); } = Color.Black;

    public override void Apply(TextMesh mesh)
    {
        for (var i = 0; i < mesh.CharacterCount; i++)
            for (var corner = 0; corner < 4; corner++)
            {
                var vertex = mesh.GetCorner(i, corner);
                // Corners 0 and 1 are the upper ones. Opacities multiply: 0.5 on a vertex with
                // alpha 128 gives about 0.25.
                vertex.Color = TextMesh.Faded(corner < 2 ? Top : Foot, vertex).ToBytes();
                mesh.SetCorner(i, corner, vertex);
            }
    }
}
