namespace Kelto;

/// <summary>Detects whether the pointer is over its object. Nothing in the game uses it.</summary>
public sealed class MouseOnUICheck : Component, IPointerEnter, IPointerExit
{
    public bool isOnUI { get; private set; }

    public void OnPointerEnter(PointerEvent pointer) => isOnUI = true;

    public void OnPointerExit(PointerEvent pointer) => isOnUI = false;
}
