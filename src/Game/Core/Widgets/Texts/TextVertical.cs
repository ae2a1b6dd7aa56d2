namespace Kelto;

/// <summary>
/// Displays the text on its object vertically. Each line becomes a column. The alignment is relative to the reading direction:
/// "left" is the start of the columns, "top" is the side of the first column.
/// </summary>
public sealed class TextVertical : TextEffect
{
    public enum TextDirection { RightToLeft, LeftToRight }

    [Authored] public TextDirection textDirection { get; set => Change(ref field, value); }

    protected override void OnEnabled()
    {
        Get<Text>()!.Wraps = false;
        base.OnEnabled();
    }

    public override void Apply(TextMesh mesh)
    {
        var text = Get<Text>()!;
        var (middle, size) = (text.Rect.Rect.Center, text.Rect.Size);
        var side = textDirection == TextDirection.RightToLeft ? 1 : -1;
        // The lines were aligned within the width of the rectangle, but the columns use its height. Correct the difference.
        var (alignX, alignY) = ((int)text.Align % 3 / 2f - 0.5f, (int)text.Align / 3 / 2f - 0.5f);
        var shift = new Vector2(side * alignY, -alignX) * (size.Y - size.X);

        for (var i = 0; i < mesh.CharacterCount; i++)
        {
            var corners = mesh.Corners.Slice(i * TextMesh.VerticesPerCharacter, TextMesh.VerticesPerCharacter);
            var center = (corners[0].Position + corners[2].Position) / 2 - new Vector3(middle, 0);
            var offset = new Vector3(new Vector2(side * center.Y, -center.X) + shift, 0) - center;
            foreach (ref var corner in corners) corner.Position += offset;
        }
    }
}
