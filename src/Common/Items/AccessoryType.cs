namespace Kelto;

/// <summary>Body part on which an accessory is worn.</summary>
public enum AccessoryType
{
    Hair, Neck, Ear, Waist, Ring, Commodities,
}
