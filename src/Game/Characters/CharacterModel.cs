using Kelto.AssetMenu;

namespace Kelto;

/// <summary>Model of a unit: its parts, animations and face, and its phantom, a transparent copy that shows where the unit would stand.</summary>
public sealed partial class CharacterModel
{
    const string DIFFUSE = "_Diffuse";

    /// <summary>All renderers of the model, including its weapons.</summary>
    readonly ModelRenderer[] renderers;

    CharacterModel? phantomModel;

    public CharacterModel(SceneObject model, Transform?[] bodyParts, string name, bool isAnimatorOn)
    {
        (CharacterGameObject, effectPointObject) = (model, bodyParts);
        model.Name = name;
        RootTransform = model.Child("Root")!.Transform;
        Animator = RootTransform.Object.Get<Animator>();
        Animator?.Enabled = isAnimatorOn;
        renderers = [.. model.GetAllBelow<ModelRenderer>()];
    }

    public SceneObject CharacterGameObject { get; }

    public Transform Transform => CharacterGameObject.Transform;

    public Transform RootTransform { get; }

    public Animator? Animator { get; }

    public SceneObject? LeftWeaponGameObject { get; init; }

    public SceneObject? RightWeaponGameObject { get; init; }

    /// <summary>Renderer of the face; null if the asset has no material for the face. The same is true for the renderers below.</summary>
    public Renderer? FaceRenderer { get; init; }

    public Renderer? BodyRenderer { get; init; }

    public Renderer? LeftWeaponRenderer { get; init; }

    public Renderer? RightWeaponRenderer { get; init; }

    public Renderer? TransparentRenderer { get; init; }

    public Transform? FaceTransform => FaceRenderer?.Transform;

    public Transform? BodyTransform => BodyRenderer?.Transform;

    public FaceExpressionBattle currentExpression { get; private set; }

    /// <summary>Collider with the size of the unit in battle; null for a preview outside of a battle.</summary>
    public CylinderBattleCollider? Collider => field = field.OrNull() ?? CharacterGameObject.Get<CylinderBattleCollider>();

    public float ColliderHeight => Collider?.height ?? 1;

    public float ColliderRadius => Collider?.radius ?? 1;

    /// <summary>Radius of the collider multiplied by the scale of the model, in world units; 1 without a collider.</summary>
    public float ColliderScale => Collider?.radius * Transform.LocalScale.X ?? 1;

    public Vector3 ColliderCenter => Collider?.center ?? Vector3.Zero;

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

    /// <summary>Connects the events in the animations to effects, sounds, faces and weapons. Call this once after the controller has been set.</summary>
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

    /// <summary>Plays an animation at once.</summary>
    /// <param name="normalizedTime">Start time, as a fraction of the duration.</param>
    public void PlayAnimation(string animationName, float normalizedTime = 0) => Animator?.Play(animationName, normalizedTime);

    public void SetTrigger(string triggerString) => Animator?.SetTrigger(triggerString);

    /// <summary>Sets a trigger of the animator.</summary>
    /// <param name="seconds">Duration to which the triggered animation is stretched.</param>
    public void SetTrigger(string triggerString, float seconds) => Animator?.SetTrigger(triggerString, seconds);

    public bool IsPlayingAnimation(string animationName) => Animator?.State().IsNamed(animationName) ?? false;

    public void ChangeFace(FaceExpressionBattle face)
    {
        Tools.ChangeFace(FaceRenderer?.Material, face, DIFFUSE);
        currentExpression = face;
    }

    /// <summary>Mixes two colors into the model. The ghost color covers the tint.</summary>
    public void SetModelGhostColor(Color ghost, Color tint)
    {
        foreach (var shape in renderers)
        {
            if (shape == TransparentRenderer) continue;
            shape.Material?.Set("_GhostColor", ghost);
            shape.Material?.Set("_TintColor", tint);
        }
    }

    public void SetPhantomColor(Color ghost, Color tint) => phantomModel?.SetModelGhostColor(ghost, tint);

    public void ResetModelGhostColor() => SetModelGhostColor(Color.Clear, Color.Clear);

    /// <summary>Sets the color of the outline that is visible through scenery. True selects the color of companions, false that of enemies.</summary>
    public void SetFriend(bool value)
    {
        foreach (var renderer in (Renderer?[])[BodyRenderer, LeftWeaponRenderer, RightWeaponRenderer, TransparentRenderer])
            renderer?.Material?.Set("_IsFriend", value ? 1 : 0);
        phantomModel?.SetFriend(value);
    }

    /// <summary>True to make the outline of the model visible through scenery that hides the model.</summary>
    public bool ShowsOutlineThroughScenery
    {
        set
        {
            foreach (var renderer in (Renderer?[])[BodyRenderer, LeftWeaponRenderer, RightWeaponRenderer, TransparentRenderer])
                renderer?.Material?.Set("_BlockedSwitch", value ? 1 : 0);
        }
    }

    public void SetPhantom(CharacterModel copy) => phantomModel = copy;

    public void TriggerVictoryPose() => phantomAnimator?.SetTrigger("Victory");

    /// <summary>Only hides the model, because other code may still need the position of the model.</summary>
    public void Destroy() => CharacterGameObject.ActiveSelf = false;
}
