namespace Kelto;

/// <summary>A part of the battlefield. Whether something lies in it is decided on the ground; only solids have a height. The rim belongs to it.</summary>
public abstract class IShape
{
    public abstract bool Contains(Vector3 point);
}
