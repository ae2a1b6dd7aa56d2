namespace Kelto;

/// <summary>Explains an element of the screen in a box near that element. A tap anywhere closes the box.</summary>
public sealed class TipUI : Component
{
    const float Gap = 12;

    [Authored] public RectTransform m_tipBg = null!;
    [Authored] public Text title = null!, m_tipText = null!;
    [Authored] public Button m_tipButton = null!;

    public void OpenTip(RectTransform i_alignTarget, string name, string i_text)
    {
        (title.Value, m_tipText.Value) = (name, i_text);
        m_tipButton.Clicked = () => Object.ActiveSelf = false;
        Object.ActiveSelf = true;
        PlaceBeside(m_tipBg, i_alignTarget);
    }

    /// <summary>Places a box below an element, but always inside the area of the box's parent.</summary>
    public static void PlaceBeside(RectTransform box, RectTransform target)
    {
        Layouts.Update();
        var parent = (RectTransform)box.Parent!;
        box.Position = target.Position;
        var (position, area) = (box.LocalPosition, parent.Rect);
        position.Y += target.Rect.Min.Y - Gap - box.Rect.Max.Y;
        position.X = Math.Clamp(position.X, area.Min.X + Gap - box.Rect.Min.X, area.Max.X - Gap - box.Rect.Max.X);
        position.Y = Math.Max(position.Y, area.Min.Y + Gap - box.Rect.Min.Y);
        box.LocalPosition = position;
    }
}
