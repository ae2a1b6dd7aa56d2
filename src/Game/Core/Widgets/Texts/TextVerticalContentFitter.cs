namespace Kelto;

/// <summary>Makes its rectangle as large as the columns of a <see cref="TextVertical"/>.</summary>
public sealed class TextVerticalContentFitter : Component
{
    public enum FitterOption { Horizontal, Vertical, Both }

    [Authored] public FitterOption fitterOption;
    [Authored] public float horizontalPadding, verticalPadding;

    /// <summary>By default the one of the child "Text".</summary>
    [Authored("Text")] public Text? targetText;

    /// <summary>Whether it follows the text by itself.</summary>
    [Authored] public bool updateOn;

    public void EnableFitterUpdate(bool setEnable) => updateOn = setEnable;

    public void Fit()
    {
        if (targetText == null) return;
        var written = targetText.Measure(targetText.Value, new Vector2(float.MaxValue)).Size;
        var rect = Object.Rect;
        if (fitterOption != FitterOption.Vertical) rect.Width = written.Y + horizontalPadding;
        if (fitterOption != FitterOption.Horizontal) rect.Height = written.X + verticalPadding;
    }

    protected override void OnUpdate()
    {
        if (updateOn) Fit();
    }
}
