namespace Kelto.DormScene.Items;

/// <summary>Position on the floor from which a character starts to use furniture. The furniture editor shows footprints there.</summary>
public sealed class TriggerPoint : Component
{
    [Authored] public InteractPoint? interactPoint;
}
