namespace Kelto.MainScene;

/// <summary>The dot on the way to the book, while something new is there.</summary>
public sealed class BookMark : Component
{
    protected override void OnEnabled() => Get<ShortcutButton>()!.SetRedDotActive(GameManager.isValid() && BookNews.IsThereAny());
}
