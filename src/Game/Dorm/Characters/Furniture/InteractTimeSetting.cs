namespace Kelto.DormScene.Items;

/// <summary>Says of a movement on the furniture how often it is repeated.</summary>
public sealed class InteractTimeSetting : StateBehaviour
{
    [Authored] public int interactCountMin = 1, interactCountMax = 1;

    /// <summary>She gets up when it is over.</summary>
    [Authored] public bool leaveAfterAnim;
}
