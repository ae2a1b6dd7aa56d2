namespace Engine;

/// <summary>A copy of the text below it.</summary>
public class TextShadow : TextEffect
{
    [Authored] public Color Color { get; set => Change(ref field, value); } = new(0, 0, 0, 0.5f);

    [Authored] public Vector2 Distance { get; set => Change(ref field, value); } = new(1, -1);

    /// <summary>Whether it fades with the text.</summary>
    [Authored] public bool UsesTextAlpha { get; set => Change(ref field, value); } = true;

    public override void Apply(TextMesh mesh) => mesh.AddCopy(Distance, Color, UsesTextAlpha);
}
