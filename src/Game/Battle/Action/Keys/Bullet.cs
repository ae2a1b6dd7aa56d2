namespace Kelto;

/// <summary>What flies from a hand to whom it hits.</summary>
public sealed class Bullet
{
    [Authored] public SceneObject? effect;
    [Authored] public BodyParts bodyParts = BodyParts.RightHand;

    /// <summary>The seconds of its flight.</summary>
    [Authored] public float duration = 0.3f;
}
