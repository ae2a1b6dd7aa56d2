using System.Collections;
using Kelto.AssetMenu;

namespace Kelto.BattleScene;

/// <summary>
/// Plays an attack whose results are already known. When the attack ends or is stopped, all damage and status effects are applied, and all models are at the
/// positions that the game logic has calculated.
/// </summary>
public abstract partial class IMovement
{
    readonly List<Routine> parallelRoutines = [];

    protected IMovement(Character owner)
    {
        Owner = owner;
        WeaponEffects = new WeaponEffects(owner);
        InitAnimatorKeys();
    }

    public WeaponEffects WeaponEffects { get; }

    protected Character Owner { get; }

    protected CharacterModel Model => Owner.model!;

    /// <summary>
    /// Position of the attacker's model. During an attack, it moves to the target and back, while the position in the game logic stays the same.
    /// </summary>
    protected Vector3 ModelPosition
    {
        get => Model.Transform.Position;
        set => Model.Transform.Position = value;
    }

    /// <summary>All attacks and hits of the current turn, which the game logic has already calculated.</summary>
    protected RoundAction roundAction { get; private set; } = new();

    protected AttackAction firstAttackAction => roundAction.attackActions[0];

    protected Character firstClickEnemy => firstAttackAction.underer;

    protected CounterAttackInfo? counterAttackInfo => Owner.Fight.CounterAttacks.counterAttackInfo;

    /// <summary>The battle in which the attack happens. Null in an editor, which only shows the animations.</summary>
    protected static BattleManager? Battle => BattleManager.GetInstance();

    protected static BattleCameraSystem? Camera => Core.GetSystem<BattleCameraSystem>();

    /// <summary>Creates the object that plays the attacks of a unit. Its class depends on the unit's weapon.</summary>
    public static IMovement Create(Character unit) => (unit.Asset?.baseAssetMenu?.routeAssetMenu, unit.WeaponType) switch
    {
        (HeavyWeaponRouteAssetMenu route, _) => new HeavyWeapon(unit, route.heavyWeaponConfig),
        (PoleWeaponRouteAssetMenu route, _) => new PoleWeapon(unit, route.poleWeaponConfig),
        (SmallArmsRouteAssetMenu route, _) => new SmallArms(unit, route.smallArmsConfig),
        (ThrowWeaponRouteAssetMenu route, _) => new ThrowWeapon(unit, route.throwWeaponConfig),
        (_, WeaponType.HorsePython) => new Boss_HorsePython(unit),
        var (route, _) => new ShortWeapon(unit, (route as ShortWeaponRouteAssetMenu)?.shortWeaponConfig.weaponSpeedConfig ?? new WeaponSpeedConfig()),
    };

    /// <summary>Loads the effects and sounds of the unit's attacks.</summary>
    public virtual Task Load() => Task.WhenAll(WeaponEffects.Load(), Footsteps.Follow(Owner));

    /// <summary>Plays the whole attack, from the first step to the landing.</summary>
    /// <param name="OnDamaged">Called for each hit when its damage is applied.</param>
    /// <param name="ultimate">Animation of the ultimate, which replaces the normal attack; null for a normal attack.</param>
    public IEnumerator _Process(Action<ProcessedData> OnDamaged, IEnumerator? ultimate = null)
    {
        (roundAction, this.OnDamaged) = (Owner.Fight.Rules.roundAction, OnDamaged);
        (IsIntercepted, hasCounterAttackHit, counterAttack) = (false, false, null);
        appliedResults.Clear();
        Owner.Appearance.StopHurtAnimation();
        try
        {
            if (roundAction.attackActions.Count == 0) yield break;
            Core.GetSystem<PredictivePathRenderSystem>()?.DisableAllPredictiveLines();
            Camera?.StartRouteForwardMovement();
            if (firstAttackAction.IsWeaponSkill || ultimate is not null) ShowSkillMark();
            yield return ultimate ?? PlayAttack();
            for (var i = 0; i < parallelRoutines.Count; i++) yield return Wait.Until(() => !parallelRoutines[i].IsRunning);
        }
        finally
        {
            ApplyFinalState();
        }
    }

    /// <summary>Plays the normal attack of the weapon. Animations that this method has started with <see cref="Start"/> may still play when it ends.</summary>
    protected abstract IEnumerator PlayAttack();

    /// <summary>Runs a routine at the same time as the attack. If the attack is stopped, the routine is stopped, too.</summary>
    protected Routine Start(IEnumerator steps)
    {
        var routine = Routines.Start(steps);
        parallelRoutines.Add(routine);
        return routine;
    }

    /// <summary>Before a weapon skill or an ultimate, shows a mark on the ground under the attacker.</summary>
    void ShowSkillMark()
    {
        var mark = ObjectPooling.CreateParticle(WeaponEffects.SkillMark);
        Model.SetEffectTransform(BodyParts.Bottom, mark?.Transform, isParent: false);
        Tools.SetParticleLiftTime(mark, 1);
    }

    /// <summary>Returns the knockback of a unit in this attack; null if the attack does not knock the unit back.</summary>
    MoveBackAction? GetKnockback(Character unit) => roundAction.attackActions.Find(action => action.underer == unit)?.moveBackAction;

    void ApplyFinalState()
    {
        parallelRoutines.ForEach(static routine => routine.Stop());
        parallelRoutines.Clear();
        Owner.Appearance.IsActing = false;
        // Stop here if the player has left the battle, because there is nothing to update.
        if (Battle is { IsRunning: false } || !Owner.Appearance.SceneObject.Exists()) return;

        if (Owner.Fight.Rules.IsWaitingForAcupoints) Owner.Fight.Acupoint(0, 1);
        foreach (var action in roundAction.attackActions) End(action);
        foreach (var unit in Owner.Fight.Characters.AliveList)
        {
            if (unit.model is not { } model) continue;
            var knockback = GetKnockback(unit);
            model.Transform.Position = unit == Owner && !unit.IsUseUlt ? unit.FallPosition : knockback?.undererPos ?? unit.Position;
            if (unit == Owner || knockback is not null) SetStandType(unit, model.Transform.Position, false);
        }
    }

    /// <summary>Connects the attacker with its animations, so that they can show its hits and apply its status effects.</summary>
    void InitAnimatorKeys()
    {
        if (Model.Animator is not { } animator) return;
        foreach (var keys in animator.GetBehaviours<AttackMotionStateMachineBehaviour>()) keys.Initialize(Owner);
        foreach (var keys in animator.GetBehaviours<UtilityKeyBehaviour>()) keys.InitKeyActions(Owner);
        Model.InitAnimatorKeys();
    }
}
