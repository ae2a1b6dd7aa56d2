namespace Kelto.Editors;

/// <summary>Lets the user drag a panel by any part that is no button or other widget.</summary>
public sealed class Movable : Component, IDrag
{
    public void OnDrag(PointerEvent pointer) => Transform.Position += new Vector3(pointer.Move, 0);
}
