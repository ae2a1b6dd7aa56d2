namespace Kelto;

[Preload("UI_0031_01", "UI_0031_03")]
public static class FurnitureSprites
{
    const string AllThemesIcon = "FT_000_02", UnknownFurnitureIcon = "F_00000_01";

    extension(GameUISystem pictures)
    {
        /// <summary>Returns the background of a furniture icon.</summary>
        /// <param name="bCanInteract">True if characters can use the furniture. Such furniture has a background of its own.</param>
        public Sprite? GetFurnitureBGSprite(bool bCanInteract) => pictures.GetCommonSprite(bCanInteract ? "UI_0031_03" : "UI_0031_01");
    }

    extension(FurniturePreset row)
    {
        public async Task<Sprite?> LoadFurnitureIcon() => await Load(row.icon) ?? await Load(UnknownFurnitureIcon);
    }

    extension(FurnitureThemePreset? theme)
    {
        /// <summary>Loads the icon of a theme. For a null theme, it loads the icon for "all themes".</summary>
        /// <param name="type">2 for the icon on the theme buttons, 1 for the icon on all other screens.</param>
        public async Task<Sprite?> LoadThemeIcon(int type)
            => theme is null ? await Load(AllThemesIcon) : await Load($"{theme.icon}_0{Math.Clamp(type, 1, 2)}") ?? await Load(AllThemesIcon);
    }

    static Task<Sprite?> Load(string key) => AddressableTools.LoadAssetSpriteAsync(key);
}
