namespace Kelto.Editor;

public sealed class HeavyWeaponAssetMenu : CharacterBaseAssetMenu
{
    public HeavyWeaponConfig heavyWeaponConfig = new();
}
