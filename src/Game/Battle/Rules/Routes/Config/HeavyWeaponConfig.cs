/*
 * Extends the shared melee settings with the step back, the strike's step forward and the
 * knockback.
 */
namespace Kelto;

public sealed class HeavyWeaponConfig : MeleeWeaponConfig
{
    public CloseRangeConfig closeRangeConfig = new();
    public AttackMoveConfig attackMoveConfig = new();
    public KnockUpToRepel knockUpToRepel = new();
}
