namespace Kelto;

/// <summary>The taste of an accessory, by which lists are filtered.</summary>
public enum AccessoryStyle
{
    Wild, Calm, Grace,
}
