namespace Kelto;

/// <summary>Loads the sprites that are named in table rows. The frequently used ones stay in memory.</summary>
public static class RowSprites
{
    public static Task<Sprite?> GetIconSprite(this ReformContentsPreset table, int presetID) => Lasting(table.DictID[presetID].icon);

    public static Task<Sprite?> GetIconSprite(this AccessoryPreset table, int presetID) => Passing(table.DictID[presetID].icon);

    public static Task<Sprite?> GetIconSprite(this ItemsPreset table, int presetID) => Passing(table.DictID[presetID].icon);

    public static Task<Sprite?> GetSmallIconSprite(this SabrelPreset table, int presetID) => Lasting(table.DictID[presetID].smallIcon);

    public static Task<Sprite?> GetArmoryIconSprite(this SabrelPreset table, int presetID) => Lasting(table.DictID[presetID].armoryIcon);

    public static Task<Sprite?> GetSpaCharacterSprite(this SabrelPreset table, int presetID) => Lasting(table.DictID[presetID].SpaIcon);

    public static Task<Sprite?> GetCGSprite<T>(this FighterPreset<T> table, int presetID) where T : FighterPreset<T>, new() => Lasting(table.DictID[presetID].cg);

    public static Task<Sprite?> GetBattleBImageSprite<T>(this FighterPreset<T> table, int presetID) where T : FighterPreset<T>, new() => Lasting(table.DictID[presetID].battle_BImage);

    public static Task<Sprite?> GetBattleSImageSprite<T>(this FighterPreset<T> table, int presetID) where T : FighterPreset<T>, new() => Lasting(table.DictID[presetID].battle_SImage);

    public static Task<Sprite?> GetFormationIconSprite(this SabrelPreset table, int presetID) => Lasting(table.DictID[presetID].formationIcon);

    public static Task<Sprite?> GetShadowIconSprite(this WeaponTypePreset table, WeaponType type) => Lasting(table.Find(type)?.shadowIcon);

    public static Task<Sprite?> GetSmallIconSprite(this WeaponTypePreset table, WeaponType type) => Lasting(table.Find(type)?.smallIcon);

    public static Task<Sprite?> GetSmallShadowIconSprite(this WeaponTypePreset table, WeaponType type) => Lasting(table.Find(type)?.smallShadowIcon);

    static Task<Sprite?> Passing(string? key) => AddressableTools.LoadAssetSpriteAsync(key);

    static Task<Sprite?> Lasting(string? key) => AddressableTools.LoadAssetSpriteAsync(key, ReleaseMode.DontRelease);
}
