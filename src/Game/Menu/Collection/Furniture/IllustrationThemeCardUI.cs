/*
 * Fills one card in the list of themes with name, progress, badge and picture, and passes a tap on
 * to the action of the page.
 */
namespace Kelto.MainScene;

/// <summary>A furniture theme, and how many of its items the player has owned.</summary>
public sealed class IllustrationThemeCardUI : Component
{
    [Authored] public Button mainButton = null!;
    [Authored] public Image themeIconImage = null!, bar = null!;
    [Authored] public Text themeNameText = null!, countText = null!;

    [Authored] public SceneObject newGO = null!;

    readonly LatestLoad picture = new();

    /// <summary>
    /// The total must be above zero, which the furniture page ensures by skipping themes without
    /// items. The cast keeps the fraction: 3 of 4 fills the bar to 0.75.
    /// </summary>
    public void SetupUI(FurnitureThemePreset preset, int iGet, int iTotal, bool isNew, Action action)
    {
        Object.Name = preset.name;
        (themeNameText.Value, countText.Value, bar.FillAmount) = (preset.name, $"{iGet}/{iTotal}", (float)iGet / iTotal);
        newGO.ActiveSelf = isNew;
        mainButton.Clicked = action;
        picture.Run(AddressableTools.LoadAssetSpriteAsync($"{preset.icon}_02"), sprite => themeIconImage.Sprite = sprite).Forget();
    }
}
