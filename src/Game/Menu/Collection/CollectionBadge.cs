namespace Kelto.MainScene;

/// <summary>Shows a red badge on the button that opens the collection while the collection has new entries.</summary>
public sealed class CollectionBadge : Component
{
    protected override void OnEnabled() => Get<ShortcutButton>()!.SetRedDotActive(GameManager.isValid() && NewCollectionEntries.HasAny());
}
