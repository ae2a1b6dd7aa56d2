namespace Kelto.Editors.Rigs;

/// <summary>
/// Applies the values of a data asset to a weapon. Does nothing if the template of the weapon names no data asset. Nothing in the game uses it.
/// </summary>
public sealed class WeaponAssetMenuHandle : AssetMenuHandle<WeaponBaseAssetMenu>
{
    protected override void OnCreated() => InsertParameter();
}
