namespace Kelto;

/// <summary>How a button and its text look.</summary>
public sealed class ButtonInfo
{
    [Authored] public Sprite? sprite;
    [Authored] public Font? font;
    [Authored] public Color textColor = Color.Black, outlineColor = Color.Black;
}
