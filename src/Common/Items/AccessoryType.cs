namespace Kelto;

/// <summary>Where an accessory is worn.</summary>
public enum AccessoryType
{
    Hair, Neck, Ear, Waist, Ring, Commodities,
}
