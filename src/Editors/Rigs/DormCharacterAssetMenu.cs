namespace Kelto.Editors.Rigs;

/// <summary>Animator and swinging parts (hair and clothes) of a character in the dormitory.</summary>
public sealed class DormCharacterAssetMenu : RigAssetMenu
{
    /// <summary>Name for the kind of dormitory animations that the author has selected; empty if none are selected.</summary>
    public string controllerType = "";
}
