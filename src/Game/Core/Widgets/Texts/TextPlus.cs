namespace Kelto;

/// <summary>A text with an outline and a color gradient that can be switched on and off at any time.</summary>
public sealed class TextPlus : Text
{
    [Authored]
    public bool isOutline
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Outline = value ? outlineColor : Color.Clear;
        }
    }

    [Authored]
    public Color outlineColor
    {
        get;
        set
        {
            field = value;
            if (isOutline) Outline = value;
        }
    } = Color.Black;

    [Authored] public bool isGradient { get; set => Recolor(ref field, value); }

    /// <summary>Color of the gradient at the top of the characters.</summary>
    [Authored] public Color color1 { get; set => Recolor(ref field, value); } = Color.White;

    /// <summary>Color of the gradient at the bottom of the characters.</summary>
    [Authored] public Color color2 { get; set => Recolor(ref field, value); } = Color.Black;

    void Recolor<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (!isGradient && Get<TextGradient>() is null) return;
        var gradient = Object.GetOrAdd<TextGradient>();
        (gradient.Enabled, gradient.Top, gradient.Foot) = (isGradient, color1, color2);
    }
}
