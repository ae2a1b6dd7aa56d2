namespace Kelto.BattleScene;

/// <summary>Shows a number with digits from a sprite instead of a font. The number is centred in its rectangle and as high as the rectangle.</summary>
public sealed class Figures : Graphic
{
    const string Order = "0123456789,%+-";

    // Sizes and positions of the digits inside the sprite, in the units of the SVG drawing from which the sprite is made.
    const float CellWidth = 96, CellHeight = 132, Height = 90, Left = 18, Foot = 22, Advance = 64, CommaAdvance = 30;

    [Authored] public string Value { get; set => Change(ref field, value); } = "";

    /// <summary>Sprite that contains all digits and signs side by side, in the order of <see cref="Order"/>.</summary>
    [Authored] public Sprite? Font { get; set => Change(ref field, value); }

    public override Texture? Texture => Font.OrNull()?.Texture;

    public override float PreferredWidth => Value.Sum(GetAdvance) * Rect.Height / Height;

    public override void Build(TriangleList triangles)
    {
        if (!Font.Exists()) return;
        var (unit, texture) = (Rect.Height / Height, new Vector2(Font.Texture.Width, Font.Texture.Height));
        var size = Font.Area.Size / new Vector2(Order.Length, 1);
        var at = Rect.Rect.Center - new Vector2(PreferredWidth / 2, Rect.Height / 2) - new Vector2(Left, Foot) * unit;
        foreach (var figure in Value)
        {
            var cell = Font.Area.Min + new Vector2(Order.IndexOf(figure) * size.X, 0);
            // Convert the area of the digit to texture coordinates. The Y axis points up in the area of a sprite, but down in texture coordinates.
            triangles.AddQuad(new Rect(at, new Vector2(CellWidth, CellHeight) * unit), new Rect(new Vector2(cell.X, texture.Y - cell.Y - size.Y) / texture, size / texture), Color.ToBytes());
            at.X += GetAdvance(figure) * unit;
        }
    }

    static float GetAdvance(char figure) => figure == ',' ? CommaAdvance : Advance;
}
