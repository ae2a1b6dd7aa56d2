namespace Kelto;

[AtHand("UI_0031_01", "UI_0031_03")]
public static class FurniturePictures
{
    const string AllThemes = "FT_000_02", Unknown = "F_00000_01";

    extension(GameUISystem pictures)
    {
        /// <summary>What is behind a piece of furniture, with which one can do something or not.</summary>
        public Sprite? GetFurnitureBGSprite(bool bCanInteract) => pictures.GetCommonSprite(bCanInteract ? "UI_0031_03" : "UI_0031_01");
    }

    extension(FurniturePreset row)
    {
        public async Task<Sprite?> LoadFurnitureIcon() => await Load(row.icon) ?? await Load(Unknown);
    }

    extension(FurnitureThemePreset? theme)
    {
        /// <summary>The picture of a theme, or of all of them.</summary>
        /// <param name="type">Each theme has two: 1 and 2.</param>
        public async Task<Sprite?> LoadThemeIcon(int type)
            => theme is null ? await Load(AllThemes) : await Load($"{theme.icon}_0{Math.Clamp(type, 1, 2)}") ?? await Load(AllThemes);
    }

    static Task<Sprite?> Load(string key) => AddressableTools.LoadAssetSpriteAsync(key);
}
