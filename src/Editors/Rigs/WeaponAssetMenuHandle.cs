namespace Kelto.Editors.Rigs;

/// <summary>Gives a weapon what the record says that stands in its template, if there is one.</summary>
public sealed class WeaponAssetMenuHandle : AssetMenuHandle<WeaponBaseAssetMenu>
{
    protected override void OnCreated() => InsertParameter();
}
