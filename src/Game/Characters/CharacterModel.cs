using Kelto.AssetMenu;

namespace Kelto;

/// <summary>
/// Model of a unit, with its animations and its face. It can have a phantom: a transparent copy that shows where the unit would stand after its action.
/// </summary>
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

    /// <summary>Renderer of the face; null if the model has no separate material for the face.</summary>
    public Renderer? FaceRenderer { get; init; }

    public Renderer? BodyRenderer { get; init; }

    public Renderer? LeftWeaponRenderer { get; init; }

    public Renderer? RightWeaponRenderer { get; init; }

    public Renderer? TransparentRenderer { get; init; }

    public Transform? FaceTransform => FaceRenderer?.Transform;

    public Transform? BodyTransform => BodyRenderer?.Transform;

    public FaceExpressionBattle currentExpression { get; private set; }

    /// <summary>Collider with the unit's size, which the battle uses. Null if the model is displayed outside of a battle.</summary>
    public CylinderBattleCollider? Collider => field = field.OrNull() ?? CharacterGameObject.Get<CylinderBattleCollider>();

    public float ColliderHeight => Collider?.height ?? 1;

    public float ColliderRadius => Collider?.radius ?? 1;

    /// <summary>Radius of the unit's collider, including the scale of the model, in world units; 1 if the model has no collider.</summary>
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

    /// <summary>
    /// Connects the events in the animations to effects, sounds, faces and weapons. Call this method once, after the model has got its animations.
    /// </summary>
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

    /// <summary>Starts an animation at once, without a transition.</summary>
    /// <param name="normalizedTime">Time at which the animation starts, as a fraction (0 to 1) of its duration.</param>
    public void PlayAnimation(string animationName, float normalizedTime = 0) => Animator?.Play(animationName, normalizedTime);

    public void SetTrigger(string triggerString) => Animator?.SetTrigger(triggerString);

    /// <summary>Changes to another animation with a transition.</summary>
    /// <param name="triggerString">Name of the trigger or state in the animator.</param>
    /// <param name="seconds">Duration of the new animation, in seconds. It is played faster or slower to fit.</param>
    public void SetTrigger(string triggerString, float seconds) => Animator?.SetTrigger(triggerString, seconds);

    public bool IsPlayingAnimation(string animationName) => Animator?.State().IsNamed(animationName) ?? false;

    public void ChangeFace(FaceExpressionBattle face)
    {
        Tools.ChangeFace(FaceRenderer?.Material, face, DIFFUSE);
        currentExpression = face;
    }

    /// <summary>
    /// Gives the whole model another color, for example while it is lit up. The higher the opacity of the two colors, the less of the model's own colors
    /// remains.
    /// </summary>
    /// <param name="ghost">Color that is applied last and covers the other one.</param>
    /// <param name="tint">Color that is applied first.</param>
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

    /// <summary>Selects the color of a unit's outline while scenery hides the unit: true for companions, false for enemies.</summary>
    public void SetFriend(bool value)
    {
        foreach (var renderer in (Renderer?[])[BodyRenderer, LeftWeaponRenderer, RightWeaponRenderer, TransparentRenderer])
            renderer?.Material?.Set("_IsFriend", value ? 1 : 0);
        phantomModel?.SetFriend(value);
    }

    /// <summary>Set to true to show the outline of the model while scenery hides it.</summary>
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

    /// <summary>Hides the model without destroying it, because other code may still need its position.</summary>
    public void Destroy() => CharacterGameObject.ActiveSelf = false;
}
