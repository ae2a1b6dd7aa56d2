namespace Kelto.Editors;

/// <summary>Flies from one random position to the next within the rectangle of its parent.</summary>
public sealed class Firefly : Component
{
    protected override void OnStarted()
    {
        var move = Get<MoveObject>()!;
        move.moveSpeed *= Transform.WorldScale.X;
        move.desireDistance *= Transform.WorldScale.X;
        Transform.Position = ChoosePlace();
        move.Initialize(ChoosePlace(), FlyOn);
    }

    void FlyOn() => Get<MoveObject>()!.TargetPosition = ChoosePlace();

    Vector3 ChoosePlace()
    {
        var room = Object.Parent!.Rect.Rect;
        return Object.Parent.Transform.ToWorld(new Vector3(Chance.Between(room.Min.X, room.Max.X), Chance.Between(room.Min.Y, room.Max.Y), 0));
    }
}
