namespace Kelto;

/// <summary>The figure that units form together; the value is its number of corners.</summary>
public enum FormationType
{
    Null, Triangle = 3, Rectangle, Pentagon,
}
