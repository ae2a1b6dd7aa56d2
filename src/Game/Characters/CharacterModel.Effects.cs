namespace Kelto;

// Where effects appear on her, and how large.
public sealed partial class CharacterModel
{
    /// <summary>Of those for whom effects are drawn.</summary>
    const float UsualHeight = 1.5f;

    /// <summary>How much of her collider her body fills, and how far below her middle she is struck at the most, by her height. Above it is half as far: faces stay free.</summary>
    const float BodyShare = 0.6f, WoundReach = 0.22f;

    /// <summary>The markers of her body parts.</summary>
    readonly Transform?[] effectPointObject;

    SceneObject? m_frustrationEffect;

    float EffectScale => MathF.Max(1, (Collider?.height ?? 0) / UsualHeight);

    /// <summary>The marker, or the model itself where it has none.</summary>
    public Transform GetBodyPartsTransform(BodyParts effectPoint) => effectPointObject[(int)effectPoint] ?? Transform;

    public Vector3 GetEffectPosition(BodyParts effectPoint) => GetBodyPartsTransform(effectPoint).Position;

    public Quaternion GetEffectRotation(BodyParts effectPoint) => GetBodyPartsTransform(effectPoint).Rotation;

    /// <summary>Puts an effect at a marker, to which it may be tied as a child; on somebody large it is larger. Without the marker it stays where it is.</summary>
    public void SetEffectTransform(BodyParts effectPoint, Transform? effect, bool isParent)
    {
        if (effect == null || effectPointObject.ElementAtOrDefault((int)effectPoint) is not { } marker) return;
        if (isParent) effect.SetParent(marker);
        (effect.Position, effect.Rotation) = (marker.Position, marker.Rotation);
        effect.LocalScale = (isParent ? Vector3.One : marker.WorldScale) * EffectScale;
    }

    /// <summary>Puts an effect where a blow meets her, looking back to where that comes from. It goes with her.</summary>
    /// <param name="hilt">The blade lies between this point and its tip.</param>
    public void PlaceAtWound(Transform effect, Vector3 hilt, Vector3 tip)
    {
        var middle = GetEffectPosition(BodyParts.Hip);
        var blade = Flat(tip - hilt);
        var near = blade == Vector3.Zero ? 0 : Math.Clamp(Vector3.Dot(Flat(middle - hilt), blade) / blade.LengthSquared(), 0, 1);
        var met = Vector3.Lerp(hilt, tip, near);
        // A blade that goes through her has come from its hilt.
        var way = Flat((hilt + met) / 2 - middle).Normalized();
        var (radius, reach) = (ColliderScale * BodyShare, ColliderHeight * Transform.LocalScale.Y * WoundReach);
        effect.Position = middle + way * radius + Vector3.UnitY * Math.Clamp(met.Y - middle.Y, -reach, reach / 2);
        effect.Rotation = Angles.Looking(way);
        effect.LocalScale = Transform.WorldScale * EffectScale;
        effect.SetParent(Transform);
    }

    /// <summary>Puts an effect on the ground under her, open to who looks on, and a little to who strikes her.</summary>
    public void PlaceBeneath(Transform effect, Vector3 striker, Vector3 eye)
    {
        const float toStriker = 0.5f;
        var way = Flat(striker - Transform.Position).Normalized() * toStriker + Flat(eye - Transform.Position).Normalized();
        (effect.Position, effect.Rotation) = (Transform.Position, Angles.Looking(way));
        effect.LocalScale = Transform.WorldScale * EffectScale;
    }

    /// <summary>Weapons go with them.</summary>
    public void HideEffectsUponDeath()
    {
        foreach (var marker in effectPointObject) marker?.Object.ActiveSelf = false;
    }

    /// <summary>Shows that the unit has lost heart.</summary>
    public void EnableStateEffect(bool enable)
    {
        m_frustrationEffect.OrNull()?.Destroy();
        m_frustrationEffect = enable ? ObjectPooling.CreateParticle("E_00015") : null;
        SetEffectTransform(BodyParts.Hip, m_frustrationEffect?.Transform, true);
    }

    static Vector3 Flat(Vector3 v) => v with { Y = 0 };
}
