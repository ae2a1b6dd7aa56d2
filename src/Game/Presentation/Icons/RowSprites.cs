/*
 * Extends the preset tables with methods that turn the asset key in a row into a sprite load. Each
 * method picks one key column and passes it to LoadPermanent or LoadTemporary, which differ only
 * in the release mode they request. Accessory and item icons are temporary, the others permanent.
 * The loader's task is returned directly, so callers await the sprite themselves.
 */
namespace Kelto;

/// <summary>Loads the sprites that are named in table rows. The frequently used ones stay in memory.</summary>
public static class RowSprites
{
    public static Task<Sprite?> GetIconSprite(this ReformContentsPreset table, int presetID) => LoadPermanent(table.DictID[presetID].icon);

    public static Task<Sprite?> GetIconSprite(this AccessoryPreset table, int presetID) => LoadTemporary(table.DictID[presetID].icon);

    public static Task<Sprite?> GetIconSprite(this ItemsPreset table, int presetID) => LoadTemporary(table.DictID[presetID].icon);

    public static Task<Sprite?> GetSmallIconSprite(this SabrelPreset table, int presetID) => LoadPermanent(table.DictID[presetID].smallIcon);

    public static Task<Sprite?> GetArmoryIconSprite(this SabrelPreset table, int presetID) => LoadPermanent(table.DictID[presetID].armoryIcon);

    public static Task<Sprite?> GetSpaCharacterSprite(this SabrelPreset table, int presetID) => LoadPermanent(table.DictID[presetID].SpaIcon);

    /// <summary>
    /// T is inferred from the table, so one method serves each table that derives from
    /// FighterPreset&lt;T&gt;.
    /// </summary>
    public static Task<Sprite?> GetCGSprite<T>(this FighterPreset<T> table, int presetID) where T : FighterPreset<T>, new() => LoadPermanent(table.DictID[presetID].cg);

    public static Task<Sprite?> GetBattleBImageSprite<T>(this FighterPreset<T> table, int presetID) where T : FighterPreset<T>, new() => LoadPermanent(table.DictID[presetID].battle_BImage);

    public static Task<Sprite?> GetBattleSImageSprite<T>(this FighterPreset<T> table, int presetID) where T : FighterPreset<T>, new() => LoadPermanent(table.DictID[presetID].battle_SImage);

    public static Task<Sprite?> GetFormationIconSprite(this SabrelPreset table, int presetID) => LoadPermanent(table.DictID[presetID].formationIcon);

    /// <summary>
    /// If Find gives no row, a null key goes to the loader; the lookups through DictID expect
    /// presetID to be present.
    /// </summary>
    public static Task<Sprite?> GetShadowIconSprite(this WeaponTypePreset table, WeaponType type) => LoadPermanent(table.Find(type)?.shadowIcon);

    public static Task<Sprite?> GetSmallIconSprite(this WeaponTypePreset table, WeaponType type) => LoadPermanent(table.Find(type)?.smallIcon);

    public static Task<Sprite?> GetSmallShadowIconSprite(this WeaponTypePreset table, WeaponType type) => LoadPermanent(table.Find(type)?.smallShadowIcon);

    static Task<Sprite?> LoadTemporary(string? key) => AddressableTools.LoadAssetSpriteAsync(key);

    /// <summary>
    /// DontRelease trades memory for repeated use, so choose this for sprites that are needed
    /// often.
    /// </summary>
    static Task<Sprite?> LoadPermanent(string? key) => AddressableTools.LoadAssetSpriteAsync(key, ReleaseMode.DontRelease);
}
