namespace Kelto.DormScene.Items;

/// <summary>Defines how often an animation on furniture is repeated.</summary>
public sealed class InteractTimeSetting : StateBehaviour
{
    [Authored] public int interactCountMin = 1, interactCountMax = 1;

    /// <summary>True if the character gets up from the furniture after this animation.</summary>
    [Authored] public bool leaveAfterAnim;
}
