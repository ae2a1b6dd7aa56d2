namespace Kelto;

/// <summary>What an <see cref="IconUI"/> shows, and who hears of it.</summary>
public sealed class IconUI_Info
{
    public string name = "";
    public Sprite? rarityBg, icon;
    public int quantity;
    public Action<RectTransform>? onClick;
    public Action<PointerEvent>? onDrag, onPointerUp;
}
