namespace Kelto;

// This part of the class places visual effects on the model.
public sealed partial class CharacterModel
{
    /// <summary>The effects were designed for a model of this height, in world units. For a higher model, they are enlarged.</summary>
    const float EffectModelHeight = 1.5f;

    /// <summary>Radius of the unit's body, as a fraction (0 to 1) of the collider's radius. Hit effects appear at this distance from the middle.</summary>
    const float BodyRadius = 0.6f;

    /// <summary>
    /// Hit effects appear near the unit's hips. This is the maximum distance below the hips, as a fraction (0 to 1) of the unit's height. Above the hips, it is
    /// half as much, so that the face stays visible.
    /// </summary>
    const float MaxHitOffset = 0.22f;

    /// <summary>Objects in the model to which effects and weapons can be attached, in the order of <see cref="BodyParts"/>. A missing one is null.</summary>
    readonly Transform?[] effectPointObject;

    SceneObject? m_frustrationEffect;

    float EffectScale => MathF.Max(1, (Collider?.height ?? 0) / EffectModelHeight);

    /// <summary>Returns the object at this body part, to which effects can be attached. Returns the model itself if there is no such object.</summary>
    public Transform GetBodyPartsTransform(BodyParts effectPoint) => effectPointObject[(int)effectPoint] ?? Transform;

    public Vector3 GetEffectPosition(BodyParts effectPoint) => GetBodyPartsTransform(effectPoint).Position;

    public Quaternion GetEffectRotation(BodyParts effectPoint) => GetBodyPartsTransform(effectPoint).Rotation;

    /// <summary>Moves an effect to a body part. For a large model, enlarges the effect. Does nothing if the model has no object at this body part.</summary>
    /// <param name="isParent">True to make the effect move together with the body part.</param>
    public void SetEffectTransform(BodyParts effectPoint, Transform? effect, bool isParent)
    {
        if (!effect.Exists() || effectPointObject.ElementAtOrDefault((int)effectPoint) is not { } marker) return;
        if (isParent) effect.SetParent(marker);
        (effect.Position, effect.Rotation) = (marker.Position, marker.Rotation);
        effect.LocalScale = (isParent ? Vector3.One : marker.WorldScale) * EffectScale;
    }

    /// <summary>Places an effect where a weapon hits the body. The effect is turned toward the weapon and moves with the model.</summary>
    /// <param name="hilt">Start of the blade, in world coordinates.</param>
    /// <param name="tip">End of the blade, in world coordinates.</param>
    public void PlaceAtHit(Transform effect, Vector3 hilt, Vector3 tip)
    {
        var middle = GetEffectPosition(BodyParts.Hip);
        var blade = ToHorizontal(tip - hilt);
        var fraction = blade == Vector3.Zero ? 0 : Math.Clamp(Vector3.Dot(ToHorizontal(middle - hilt), blade) / blade.LengthSquared(), 0, 1);
        var hitPoint = Vector3.Lerp(hilt, tip, fraction);
        // The blade may have passed through the body. Show the effect on the side from which the weapon comes.
        var direction = ToHorizontal((hilt + hitPoint) / 2 - middle).Normalized();
        var (radius, maxOffset) = (ColliderScale * BodyRadius, ColliderHeight * Transform.LocalScale.Y * MaxHitOffset);
        effect.Position = middle + direction * radius + Vector3.UnitY * Math.Clamp(hitPoint.Y - middle.Y, -maxOffset, maxOffset / 2);
        effect.Rotation = Angles.LookRotation(direction);
        effect.LocalScale = Transform.WorldScale * EffectScale;
        effect.SetParent(Transform);
    }

    /// <summary>Places an effect on the ground under the unit. It is turned toward the camera, and a little toward the attacker.</summary>
    /// <param name="attacker">Position of the attacker.</param>
    /// <param name="eye">Position of the camera.</param>
    public void PlaceOnGround(Transform effect, Vector3 attacker, Vector3 eye)
    {
        const float attackerWeight = 0.5f;
        var direction = ToHorizontal(attacker - Transform.Position).Normalized() * attackerWeight + ToHorizontal(eye - Transform.Position).Normalized();
        (effect.Position, effect.Rotation) = (Transform.Position, Angles.LookRotation(direction));
        effect.LocalScale = Transform.WorldScale * EffectScale;
    }

    /// <summary>Hides the weapons and effects that are attached to the model, because the unit is defeated.</summary>
    public void HideEffectsUponDeath()
    {
        foreach (var marker in effectPointObject) marker?.Object.ActiveSelf = false;
    }

    /// <summary>Shows or hides the visual effect that marks a unit without morale.</summary>
    public void EnableStateEffect(bool enable)
    {
        m_frustrationEffect.OrNull()?.Destroy();
        m_frustrationEffect = enable ? ObjectPooling.CreateParticle("E_00015") : null;
        SetEffectTransform(BodyParts.Hip, m_frustrationEffect?.Transform, true);
    }

    static Vector3 ToHorizontal(Vector3 v) => v with { Y = 0 };
}
