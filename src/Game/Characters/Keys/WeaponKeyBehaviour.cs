/*
 * Applies each key to one weapon, where any body part other than LeftWeapon means the right one.
 */
namespace Kelto;

public sealed class WeaponKeyBehaviour : UltraStateMachineBehaviour<WeaponKey>
{
    public void InitKeyActions(SceneObject? leftWeapon, SceneObject? rightWeapon) => InitKeyActions(key =>
    {
        var weapon = (key.bodyParts == BodyParts.LeftWeapon ? leftWeapon : rightWeapon).OrNull();
        if (key.stateName != "") weapon?.Child("Root")?.Get<Animator>()?.Play(key.stateName);
        // None leaves the weapon as it is.
        if (key.visibility != WeaponVisibility.None) weapon?.ActiveSelf = key.visibility == WeaponVisibility.Appear;
    });
}
