namespace Kelto;

// Places effects on the model.
public sealed partial class CharacterModel
{
    /// <summary>Height of the models for which the effects were made, in world units.</summary>
    const float EffectModelHeight = 1.5f;

    /// <summary>Radius of the body, as a fraction of the collider radius.</summary>
    const float BodyRadius = 0.6f;

    /// <summary>Maximum distance of a hit effect below the hips, as a fraction of the height. Above the hips, it is half as much, so that the face stays visible.</summary>
    const float MaxHitOffset = 0.22f;

    /// <summary>Attachment points, in the order of <see cref="BodyParts"/>; null for missing ones.</summary>
    readonly Transform?[] effectPointObject;

    SceneObject? m_frustrationEffect;

    float EffectScale => MathF.Max(1, (Collider?.height ?? 0) / EffectModelHeight);

    /// <summary>Returns an attachment point, or the model itself if the point is missing.</summary>
    public Transform GetBodyPartsTransform(BodyParts effectPoint) => effectPointObject[(int)effectPoint] ?? Transform;

    public Vector3 GetEffectPosition(BodyParts effectPoint) => GetBodyPartsTransform(effectPoint).Position;

    public Quaternion GetEffectRotation(BodyParts effectPoint) => GetBodyPartsTransform(effectPoint).Rotation;

    /// <summary>Moves an effect to an attachment point and scales it with the model. If the point is missing, nothing happens.</summary>
    /// <param name="isParent">True to make the effect follow the point.</param>
    public void SetEffectTransform(BodyParts effectPoint, Transform? effect, bool isParent)
    {
        if (effect == null || effectPointObject.ElementAtOrDefault((int)effectPoint) is not { } marker) return;
        if (isParent) effect.SetParent(marker);
        (effect.Position, effect.Rotation) = (marker.Position, marker.Rotation);
        effect.LocalScale = (isParent ? Vector3.One : marker.WorldScale) * EffectScale;
    }

    /// <summary>Places an effect where a weapon hits the body. It faces the weapon and follows the model.</summary>
    /// <param name="hilt">Start of the blade.</param>
    /// <param name="tip">End of the blade.</param>
    public void PlaceAtHit(Transform effect, Vector3 hilt, Vector3 tip)
    {
        var middle = GetEffectPosition(BodyParts.Hip);
        var blade = ToHorizontal(tip - hilt);
        var fraction = blade == Vector3.Zero ? 0 : Math.Clamp(Vector3.Dot(ToHorizontal(middle - hilt), blade) / blade.LengthSquared(), 0, 1);
        var hitPoint = Vector3.Lerp(hilt, tip, fraction);
        // If the blade has passed through the body, the hit is on the side of the hilt.
        var direction = ToHorizontal((hilt + hitPoint) / 2 - middle).Normalized();
        var (radius, maxOffset) = (ColliderScale * BodyRadius, ColliderHeight * Transform.LocalScale.Y * MaxHitOffset);
        effect.Position = middle + direction * radius + Vector3.UnitY * Math.Clamp(hitPoint.Y - middle.Y, -maxOffset, maxOffset / 2);
        effect.Rotation = Angles.LookRotation(direction);
        effect.LocalScale = Transform.WorldScale * EffectScale;
        effect.SetParent(Transform);
    }

    /// <summary>Places an effect on the ground below the unit. It faces the camera, and slightly the attacker.</summary>
    public void PlaceOnGround(Transform effect, Vector3 attacker, Vector3 eye)
    {
        const float attackerWeight = 0.5f;
        var direction = ToHorizontal(attacker - Transform.Position).Normalized() * attackerWeight + ToHorizontal(eye - Transform.Position).Normalized();
        (effect.Position, effect.Rotation) = (Transform.Position, Angles.LookRotation(direction));
        effect.LocalScale = Transform.WorldScale * EffectScale;
    }

    /// <summary>Hides the attachment points, with the weapons and effects on them.</summary>
    public void HideEffectsUponDeath()
    {
        foreach (var marker in effectPointObject) marker?.Object.ActiveSelf = false;
    }

    /// <summary>Shows or hides the visual effect for a unit that has lost all its morale.</summary>
    public void EnableStateEffect(bool enable)
    {
        m_frustrationEffect.OrNull()?.Destroy();
        m_frustrationEffect = enable ? ObjectPooling.CreateParticle("E_00015") : null;
        SetEffectTransform(BodyParts.Hip, m_frustrationEffect?.Transform, true);
    }

    static Vector3 ToHorizontal(Vector3 v) => v with { Y = 0 };
}
