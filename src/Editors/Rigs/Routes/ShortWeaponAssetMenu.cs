namespace Kelto.Editor;

public sealed class ShortWeaponAssetMenu : CharacterBaseAssetMenu
{
    public ShortWeaponConfig shortWeaponConfig = new();
}
