namespace Kelto;

/// <summary>Event in an animation that shows or hides the character's weapon, or plays an animation of the weapon itself.</summary>
public sealed class WeaponKey : AnimatorStateKey
{
    /// <summary>Animation state that the weapon's own animator plays; empty to play none.</summary>
    [Authored] public string stateName = "";

    [Authored] public BodyParts bodyParts = BodyParts.RightWeapon;
    [Authored] public WeaponVisibility visibility;
}
