namespace Kelto;

/// <summary>Shape of a formation. The value is its number of corners.</summary>
public enum FormationType
{
    Null, Triangle = 3, Rectangle, Pentagon,
}
