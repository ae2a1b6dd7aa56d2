namespace Kelto.Editor;

public sealed class ThrowWeaponAssetMenu : CharacterBaseAssetMenu
{
    public ThrowWeaponConfig throwWeaponConfig = new();
}
