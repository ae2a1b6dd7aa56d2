namespace Kelto;

/// <summary>Resizes its rectangle to the size of the columns of a <see cref="TextVertical"/>.</summary>
public sealed class TextVerticalContentFitter : Component
{
    public enum FitterOption { Horizontal, Vertical, Both }

    [Authored] public FitterOption fitterOption;
    [Authored] public float horizontalPadding, verticalPadding;

    /// <summary>The text to measure. By default, it is the text of the child "Text".</summary>
    [Authored("Text")] public Text? targetText;

    /// <summary>Whether the size is updated in every frame.</summary>
    [Authored] public bool updateOn;

    public void EnableFitterUpdate(bool setEnable) => updateOn = setEnable;

    public void Fit()
    {
        if (!targetText.Exists()) return;
        var textSize = targetText.Measure(targetText.Value, new Vector2(float.MaxValue)).Size;
        var rect = Object.Rect;
        if (fitterOption != FitterOption.Vertical) rect.Width = textSize.Y + horizontalPadding;
        if (fitterOption != FitterOption.Horizontal) rect.Height = textSize.X + verticalPadding;
    }

    protected override void OnUpdate()
    {
        if (updateOn) Fit();
    }
}
