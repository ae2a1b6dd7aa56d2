namespace Kelto;

/// <summary>Style of an accessory, by which lists are filtered.</summary>
public enum AccessoryStyle
{
    Wild, Calm, Grace,
}
