namespace Kelto.MainScene;

/// <summary>Pages of the collection, in the order of their tabs.</summary>
public enum IllustrationMode
{
    Sabrel, Enemy, Plot, Furniture,
}
