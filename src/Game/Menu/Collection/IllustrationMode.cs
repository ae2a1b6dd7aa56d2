namespace Kelto.MainScene;

/// <summary>Pages of the collection, in the order of their tabs: companions, enemies, stories and furniture.</summary>
public enum IllustrationMode
{
    Sabrel, Enemy, Plot, Furniture,
}
