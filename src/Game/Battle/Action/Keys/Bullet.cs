namespace Kelto;

/// <summary>A projectile that flies from the attacker to the target.</summary>
public sealed class Bullet
{
    [Authored] public SceneObject? effect;
    [Authored] public BodyParts bodyParts = BodyParts.RightHand;

    /// <summary>Duration of the flight, in seconds.</summary>
    [Authored] public float duration = 0.3f;
}
