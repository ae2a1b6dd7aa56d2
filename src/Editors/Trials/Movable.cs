namespace Kelto.Editors;

/// <summary>Can be dragged aside, by whatever of it is no widget.</summary>
public sealed class Movable : Component, IDrag
{
    public void OnDrag(PointerEvent pointer) => Transform.Position += new Vector3(pointer.Move, 0);
}
