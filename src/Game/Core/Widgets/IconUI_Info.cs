namespace Kelto;

/// <summary>The content and the actions of an <see cref="IconUI"/>.</summary>
public sealed class IconUI_Info
{
    public string name = "";
    public Sprite? rarityBg, icon;
    public int quantity;
    public Action<RectTransform>? onClick;
    public Action<PointerEvent>? onDrag, onPointerUp;
}
