/*
 * Extends the shared melee settings with the limits for a short step back.
 */
namespace Kelto;

public sealed class ShortWeaponConfig : MeleeWeaponConfig
{
    public CloseRangeConfig closeRangeConfig = new();
}
