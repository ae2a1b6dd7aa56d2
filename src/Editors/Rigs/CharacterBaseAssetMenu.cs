namespace Kelto.Editors.Rigs;

/// <summary>The rig of somebody who fights. Which weapon she fights with says its type; this one says nothing of it.</summary>
public class CharacterBaseAssetMenu : RigAssetMenu
{
    public CylinderCollider cylinderCollider = new();
}
