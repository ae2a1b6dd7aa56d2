namespace Kelto.MainScene;

/// <summary>Icon of a skill on its button.</summary>
public sealed class SkillIcon : Component
{
    readonly LatestLoad picture = new();

    public void Show(string? key)
        => picture.Run(AddressableTools.LoadAssetSpriteAsync(key), sprite => Get<Image>()!.Sprite = sprite).Forget();
}
