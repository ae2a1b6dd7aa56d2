namespace Kelto;

/// <summary>Knows whether the pointer is over it.</summary>
public sealed class MouseOnUICheck : Component, IPointerEnter, IPointerExit
{
    public bool isOnUI { get; private set; }

    public void OnPointerEnter(PointerEvent pointer) => isOnUI = true;

    public void OnPointerExit(PointerEvent pointer) => isOnUI = false;
}
