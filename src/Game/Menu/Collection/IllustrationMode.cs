namespace Kelto.MainScene;

/// <summary>The pages of the book, in the order of their bookmarks.</summary>
public enum IllustrationMode
{
    Sabrel, Enemy, Plot, Furniture,
}
