using Kelto.AssetMenu;

namespace Kelto;

/// <summary>Lets an image show a unit from head to foot, as large and where she stands on the main screen.</summary>
public class MainSceneFullBodyCGAdjust : Component
{
    [Authored] public FullBodyCGAssetMenu? fullBodyCGMenu;

    protected override void OnCreated()
    {
        if (fullBodyCGMenu is not { } menu) return;
        (Transform.LocalPosition, Transform.LocalScale) = (menu.mainSceneOffset, menu.mainSceneImageScale);
        Show(menu.name).Forget();
    }

    async Task Show(string picture)
    {
        var sprite = await AddressableTools.LoadAssetSpriteAsync(picture);
        if (this != null) Get<Image>()!.Sprite = sprite;
    }
}
