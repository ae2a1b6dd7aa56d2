namespace Kelto.DormScene.Items;

/// <summary>A place on the floor from which somebody steps onto a piece of furniture. Its mark is seen while a room is being furnished.</summary>
public sealed class TriggerPoint : Component
{
    [Authored] public InteractPoint? interactPoint;
}
