namespace Kelto.MainScene;

/// <summary>Button of a region, with the picture of its first map.</summary>
public class StageChooseRegionButtonCell : Component
{
    [Authored] public Button mainButton = null!;
    [Authored] public Image background = null!;
    [Authored] public Text mainName = null!;

    /// <summary>
    /// Badge for unfinished stages in the region or map. A battle stage without any achievement is unfinished, and so is a limited stage that the player can
    /// still enter today.
    /// </summary>
    [Authored] public SceneObject checkmark = null!;

    readonly LatestLoad picture = new();

    public void ConfigureCellMap(MapDataClass region, Action open)
    {
        mainName.Value = region.FirstMap.MapBtnName;
        checkmark.ActiveSelf = region.isShowTip;
        mainButton.Clicked = open;
        SetPicture(region.FirstMap.MapBtnBg);
        if (MapDataClass.GetRequiredAccess(region.mapType) is { } type)
            TutorialControlManager.Instance?.AccessControl.InitBlocker(type, mainButton.Object, background, checkmark.Get<Image>()!);
    }

    protected void SetPicture(string key)
        => picture.Run(AddressableTools.LoadAssetSpriteAsync(key), sprite => background.Sprite = sprite).Forget();
}
