namespace Kelto.MainScene;

/// <summary>The face of the companion who gave a soul stone, within the frame of its place.</summary>
public sealed class SoulFace : Component
{
    [Authored] public Image iconImage = null!;

    readonly Latest picture = new();

    public void Show(SoulStoneInfo? stone)
    {
        Object.ActiveSelf = stone is not null;
        if (stone is null) picture.Drop();
        else picture.Take(AddressableTools.LoadAssetSpriteAsync(stone.Owner?.battle_SImage), sprite => iconImage.Sprite = sprite).Forget();
    }
}
