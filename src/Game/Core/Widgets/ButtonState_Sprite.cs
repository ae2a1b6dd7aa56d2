namespace Kelto;

/// <summary>Whether the button of an offer is the chosen one.</summary>
public enum ButtonState_Sprite
{
    off, on,
}
