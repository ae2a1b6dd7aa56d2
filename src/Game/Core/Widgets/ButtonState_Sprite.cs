namespace Kelto;

/// <summary>State of the button of an offer: selected (on) or not selected (off). Nothing in the game uses it.</summary>
public enum ButtonState_Sprite
{
    off, on,
}
