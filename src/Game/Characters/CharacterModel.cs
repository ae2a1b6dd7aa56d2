using Kelto.AssetMenu;

namespace Kelto;

/// <summary>The living model of a unit or foe: its parts, its movements, its face, and the phantom that shows where it would stand.</summary>
public sealed partial class CharacterModel
{
    const string DIFFUSE = "_Diffuse";

    // What effects are drawn for.
    const float UsualHeight = 1.5f;

    /// <summary>How much of her collider her body fills, and how far below her middle she is struck at the most, by her height. Above it is half as far: faces stay free.</summary>
    const float BodyShare = 0.6f, WoundReach = 0.22f;

    /// <summary>Weapons included, and shapes that only some foes have.</summary>
    readonly ModelRenderer[] shapes;

    readonly Transform?[] effectPointObject;
    CharacterModel? phantomModel;
    SceneObject? m_frustrationEffect;

    public CharacterModel(SceneObject model, Transform?[] bodyParts, string name, bool isAnimatorOn)
    {
        (CharacterGameObject, effectPointObject) = (model, bodyParts);
        model.Name = name;
        RootTransform = model.Child("Root")!.Transform;
        Animator = RootTransform.Object.Get<Animator>();
        Animator?.Enabled = isAnimatorOn;
        shapes = [.. model.GetAllBelow<ModelRenderer>()];
    }

    public SceneObject CharacterGameObject { get; }

    public Transform Transform => CharacterGameObject.Transform;

    public Transform RootTransform { get; }

    public Animator? Animator { get; }

    public SceneObject? LeftWeaponGameObject { get; init; }

    public SceneObject? RightWeaponGameObject { get; init; }

    /// <summary>Like the other renderers, null where the record has no material for it.</summary>
    public Renderer? FaceRenderer { get; init; }

    public Renderer? BodyRenderer { get; init; }

    public Renderer? LeftWeaponRenderer { get; init; }

    public Renderer? RightWeaponRenderer { get; init; }

    public Renderer? TransparentRenderer { get; init; }

    public Transform? FaceTransform => FaceRenderer?.Transform;

    public Transform? BodyTransform => BodyRenderer?.Transform;

    public FaceExpressionBattle currentExpression { get; private set; }

    /// <summary>The room that it takes in a battle. Previews take none.</summary>
    public CylinderBattleCollider? Collider => field = field.OrNull() ?? CharacterGameObject.Get<CylinderBattleCollider>();

    public float ColliderHeight => Collider?.height ?? 1;

    public float ColliderRadius => Collider?.radius ?? 1;

    /// <summary>The radius as large as the model has been made.</summary>
    public float ColliderScale => Collider?.radius * Transform.LocalScale.X ?? 1;

    public Vector3 ColliderCenter => Collider?.center ?? Vector3.Zero;

    float EffectScale => MathF.Max(1, (Collider?.height ?? 0) / UsualHeight);

    public AnimatorController? CharacterAnimatorController => Animator?.Controller;

    public float CurrentAnimatorStateLength => Animator?.State().Length ?? 0;

    public SceneObject? phantom => phantomModel?.CharacterGameObject;

    public Animator? phantomAnimator => phantomModel?.Animator;

    public Renderer? PhantomFaceRenderer => phantomModel?.FaceRenderer;

    public Renderer? PhantomBodyRenderer => phantomModel?.BodyRenderer;

    public Renderer? PhantomLeftWeaponRenderer => phantomModel?.LeftWeaponRenderer;

    public Renderer? PhantomRightWeaponRenderer => phantomModel?.RightWeaponRenderer;

    public Renderer? PhantomTransparentRenderer => phantomModel?.TransparentRenderer;

    public void SetBattleAnimator(CharacterCompleteAssetMenu assetMenu) => Animator?.Controller = assetMenu.baseAssetMenu?.battleAnimator;

    /// <summary>Lets effects, sounds, faces and weapons follow the movements of its controller. Once, after that is set.</summary>
    public void InitAnimatorKeys()
    {
        foreach (var keys in Animator?.GetBehaviours<KeyedBehaviour>() ?? []) InitKeys(keys);
    }

    public void InitKeys(KeyedBehaviour keys)
    {
        switch (keys)
        {
            case EffectKeyBehaviour effects: effects.InitKeyActions(this); break;
            case SoundKeyBehaviour sounds: sounds.InitKeyActions(); break;
            case FaceKeyBehaviour faces: faces.InitKeyActions(this); break;
            case WeaponKeyBehaviour weapons: weapons.InitKeyActions(LeftWeaponGameObject, RightWeaponGameObject); break;
        }
    }

    /// <summary>At once, and from any share of the movement.</summary>
    public void PlayAnimation(string animationName, float normalizedTime = 0) => Animator?.Play(animationName, normalizedTime);

    public void SetTrigger(string triggerString) => Animator?.SetTrigger(triggerString);

    /// <summary>Spreads a movement over so many seconds.</summary>
    public void SetTrigger(string triggerString, float seconds) => Animator?.SetTrigger(triggerString, seconds);

    public bool IsPlayingAnimation(string animationName) => Animator?.State().IsNamed(animationName) ?? false;

    public void ChangeFace(FaceExpressionBattle face)
    {
        Tools.ChangeFace(FaceRenderer?.Material, face, DIFFUSE);
        currentExpression = face;
    }

    /// <summary>Lays the tint over the model's colours, and the ghost colour over that.</summary>
    public void SetModelGhostColor(Color ghost, Color tint)
    {
        foreach (var shape in shapes)
        {
            if (shape == TransparentRenderer) continue;
            shape.Material?.Set("_GhostColor", ghost);
            shape.Material?.Set("_TintColor", tint);
        }
    }

    public void SetPhantomColor(Color ghost, Color tint) => phantomModel?.SetModelGhostColor(ghost, tint);

    public void ResetModelGhostColor() => SetModelGhostColor(Color.Clear, Color.Clear);

    /// <summary>In whose colours it is seen through scenery.</summary>
    public void SetFriend(bool value)
    {
        foreach (var renderer in (Renderer?[])[BodyRenderer, LeftWeaponRenderer, RightWeaponRenderer, TransparentRenderer])
            renderer?.Material?.Set("_IsFriend", value ? 1 : 0);
        phantomModel?.SetFriend(value);
    }

    /// <summary>Whether one sees the outline of what scenery hides of it.</summary>
    public bool IsSeenThroughScenery
    {
        set
        {
            foreach (var renderer in (Renderer?[])[BodyRenderer, LeftWeaponRenderer, RightWeaponRenderer, TransparentRenderer])
                renderer?.Material?.Set("_BlockedSwitch", value ? 1 : 0);
        }
    }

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

    public void SetPhantom(CharacterModel copy) => phantomModel = copy;

    public void TriggerVictoryPose() => phantomAnimator?.SetTrigger("Victory");

    /// <summary>Only hides it: others may still ask where it was.</summary>
    public void Destroy() => CharacterGameObject.ActiveSelf = false;
}
