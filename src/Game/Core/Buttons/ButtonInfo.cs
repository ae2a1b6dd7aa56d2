namespace Kelto;

/// <summary>The appearance of a button and its text.</summary>
public sealed class ButtonInfo
{
    [Authored] public Sprite? sprite;
    [Authored] public Font? font;
    [Authored] public Color textColor = Color.Black, outlineColor = Color.Black;
}
