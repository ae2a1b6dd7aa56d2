namespace Engine;

/// <summary>Draws a copy of the text behind it.</summary>
public class TextShadow : TextEffect
{
    [Authored] public Color Color { get; set => Change(ref field, value); } = new(0, 0, 0, 0.5f);

    [Authored] public Vector2 Distance { get; set => Change(ref field, value); } = new(1, -1);

    /// <summary>True to multiply the opacity of the shadow with that of the text.</summary>
    [Authored] public bool UsesTextAlpha { get; set => Change(ref field, value); } = true;

    public override void Apply(TextMesh mesh) => mesh.AddCopy(Distance, Color, UsesTextAlpha);
}
