namespace Kelto.Editor;

public sealed class PoleWeaponAssetMenu : CharacterBaseAssetMenu
{
    public PoleWeaponConfig poleWeaponConfig = new();
}
