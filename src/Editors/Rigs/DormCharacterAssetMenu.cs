namespace Kelto.Editors.Rigs;

/// <summary>The rig of somebody at home.</summary>
public sealed class DormCharacterAssetMenu : RigAssetMenu
{
    /// <summary>The movements that were chosen for her; empty as long as none were.</summary>
    public string controllerType = "";
}
