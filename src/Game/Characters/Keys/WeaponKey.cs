namespace Kelto;

/// <summary>Shows or hides a weapon, or lets it move by itself.</summary>
public sealed class WeaponKey : AnimatorStateKey
{
    /// <summary>What the weapon's own animator plays.</summary>
    [Authored] public string stateName = "";

    [Authored] public BodyParts bodyParts = BodyParts.RightWeapon;
    [Authored] public WeaponVisibility visibility;
}
