namespace Kelto;

/// <summary>Icon of a reward or an item: its picture on a background for its rarity, and its quantity.</summary>
public sealed class IconUI : PressControl
{
    [Authored] public Image m_rarityBg = null!, m_icon = null!;
    [Authored] public Text m_quantityText = null!;

    Action<RectTransform>? m_onClick;

    /// <summary>
    /// Sets the content and the actions of the icon. Without a picture, the icon is invisible. Without a drag action, a drag scrolls the list
    /// that contains the icon.
    /// </summary>
    public void SetInfo(Sprite? i_rarityBg, Sprite? i_icon, string i_quantity, Action<RectTransform>? i_onClick,
        Action<PointerEvent>? i_onDrag = null, Action<PointerEvent>? i_onPointerUp = null)
    {
        m_rarityBg.Object.ActiveSelf = m_icon.Object.ActiveSelf = m_quantityText.Object.ActiveSelf = i_icon.Exists();
        (m_rarityBg.Sprite, m_icon.Sprite, m_quantityText.Value) = (i_rarityBg, i_icon, i_quantity);
        m_onClick = i_onClick;
        var pointerEvents = Object.GetOrAdd<PointerEvents>();
        (pointerEvents.Dragged, pointerEvents.DragEnded) = (i_onDrag, i_onPointerUp);
    }

    public void SetInfo(IconUI_Info info)
        => SetInfo(info.rarityBg, info.icon, $"{info.quantity}", info.onClick, info.onDrag, info.onPointerUp);

    protected override void Tap()
    {
        if (m_onClick is null) return;
        m_onClick(Rect);
        // Play the click sound, unless the window that has just opened plays its own sound.
        AudioController.Instance?.PlayButtonClickSE();
    }
}
