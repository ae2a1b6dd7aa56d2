namespace Kelto;

/// <summary>An area of the battlefield, including its edge. Only solids have a height; for all other shapes, the height of a point is ignored.</summary>
public abstract class IShape
{
    public abstract bool Contains(Vector3 point);
}
