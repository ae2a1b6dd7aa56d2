namespace Kelto;

/// <summary>Animation event that shows or hides a weapon, or plays an animation of the weapon.</summary>
public sealed class WeaponKey : AnimatorStateKey
{
    /// <summary>State of the weapon's own animator; empty for none.</summary>
    [Authored] public string stateName = "";

    [Authored] public BodyParts bodyParts = BodyParts.RightWeapon;
    [Authored] public WeaponVisibility visibility;
}
