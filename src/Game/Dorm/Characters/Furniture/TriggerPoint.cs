namespace Kelto.DormScene.Items;

/// <summary>Position on the floor from which a character starts to use furniture. Its footprints are visible in the furniture editor.</summary>
public sealed class TriggerPoint : Component
{
    [Authored] public InteractPoint? interactPoint;
}
