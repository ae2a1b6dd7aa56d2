namespace Kelto;

/// <summary>Detects whether the pointer is over its object.</summary>
public sealed class MouseOnUICheck : Component, IPointerEnter, IPointerExit
{
    public bool isOnUI { get; private set; }

    public void OnPointerEnter(PointerEvent pointer) => isOnUI = true;

    public void OnPointerExit(PointerEvent pointer) => isOnUI = false;
}
