namespace Kelto.DormScene.Items;

/// <summary>Marks a piece of furniture that units can use.</summary>
public sealed class InteractableFurniture : Component
{
    public const int INTERACT_POINT_MAX = 5;

    /// <summary>What the others do depends on who came first.</summary>
    [Authored] public bool isRelatedToFirstIn;
}
