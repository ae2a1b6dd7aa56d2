namespace Kelto;

/// <summary>Shape of a formation: three to five units of one side whose positions are the corners of an area. The value is the number of units.</summary>
public enum FormationType
{
    Null, Triangle = 3, Rectangle, Pentagon,
}
