namespace Kelto.Editors.Rigs;

/// <summary>Animator, swinging parts (hair and clothes) and collider of a unit. Each weapon type has a subclass, which adds the route to the target.</summary>
public class CharacterBaseAssetMenu : RigAssetMenu
{
    public CylinderCollider cylinderCollider = new();
}
