using Kelto.AssetMenu;

namespace Kelto;

/// <summary>Shows a static full-body portrait with the position and scale that are set for the main screen.</summary>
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
        if (!IsDestroyed) Get<Image>()!.Sprite = sprite;
    }
}
