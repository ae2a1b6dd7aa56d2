namespace Kelto.MainScene;

/// <summary>Portrait of the companion to whom a soul stone belongs.</summary>
public sealed class SoulFace : Component
{
    [Authored] public Image iconImage = null!;

    readonly LatestLoad picture = new();

    public void Show(SoulStoneInfo? stone)
    {
        Object.ActiveSelf = stone is not null;
        if (stone is null) picture.Cancel();
        else picture.Run(AddressableTools.LoadAssetSpriteAsync(stone.Owner?.battle_SImage), sprite => iconImage.Sprite = sprite).Forget();
    }
}
