using System.Collections;
using Kelto.AssetMenu;

namespace Kelto.BattleScene;

/// <summary>
/// Plays what an attack has brought about, in the manner of somebody's weapon. The rules are done with it by then: however the playing ends,
/// all of it has been handed on, and everybody stands where the rules say.
/// </summary>
public abstract partial class IMovement
{
    readonly List<Routine> beside = [];

    protected IMovement(Character owner)
    {
        Owner = owner;
        Strokes = new Strokes(owner);
        InitAnimatorKeys();
    }

    public Strokes Strokes { get; }

    protected Character Owner { get; }

    protected CharacterModel Model => Owner.model!;

    /// <summary>Where she is seen.</summary>
    protected Vector3 Place
    {
        get => Model.Transform.Position;
        set => Model.Transform.Position = value;
    }

    /// <summary>Everything that has happened in this turn.</summary>
    protected RoundAction roundAction { get; private set; } = new();

    protected AttackAction firstAttackAction => roundAction.attackActions[0];

    protected Character firstClickEnemy => firstAttackAction.underer;

    protected CounterAttackInfo? counterAttackInfo => Owner.Fight.CounterAttacks.counterAttackInfo;

    /// <summary>The battle round it. In a tool there is none, and nothing but the movement to be seen.</summary>
    protected static BattleManager? Battle => BattleManager.GetInstance();

    protected static BattleCameraSystem? Camera => Core.GetSystem<BattleCameraSystem>();

    /// <summary>The manner of her weapon.</summary>
    public static IMovement Of(Character unit) => (unit.Asset?.baseAssetMenu?.routeAssetMenu, unit.WeaponType) switch
    {
        (HeavyWeaponRouteAssetMenu route, _) => new HeavyWeapon(unit, route.heavyWeaponConfig),
        (PoleWeaponRouteAssetMenu route, _) => new PoleWeapon(unit, route.poleWeaponConfig),
        (SmallArmsRouteAssetMenu route, _) => new SmallArms(unit, route.smallArmsConfig),
        (ThrowWeaponRouteAssetMenu route, _) => new ThrowWeapon(unit, route.throwWeaponConfig),
        (_, WeaponType.HorsePython) => new Boss_HorsePython(unit),
        var (route, _) => new ShortWeapon(unit, (route as ShortWeaponRouteAssetMenu)?.shortWeaponConfig.weaponSpeedConfig ?? new WeaponSpeedConfig()),
    };

    /// <summary>Fetches what is seen and heard of her.</summary>
    public virtual Task Load() => Task.WhenAll(Strokes.Load(), Footsteps.Follow(Owner));

    /// <summary>The whole attack of whose turn it is, from the first step to where she lands.</summary>
    /// <param name="OnDamaged">Hears of each hit when it counts.</param>
    /// <param name="ultimate">What she does instead of the movement of her weapon.</param>
    public IEnumerator _Process(Action<ProcessedData> OnDamaged, IEnumerator? ultimate = null)
    {
        (roundAction, this.OnDamaged) = (Owner.Fight.Rules.roundAction, OnDamaged);
        (IsIntercepted, isAnswerFelt, answer) = (false, false, null);
        handedOn.Clear();
        Owner.Appearance.Rally();
        try
        {
            if (roundAction.attackActions.Count == 0) yield break;
            Core.GetSystem<PredictivePathRenderSystem>()?.DisableAllPredictiveLines();
            Camera?.StartRouteForwardMovement();
            if (firstAttackAction.IsWeaponSkill || ultimate is not null) Announce();
            yield return ultimate ?? Act();
            for (var i = 0; i < beside.Count; i++) yield return Wait.Until(() => !beside[i].IsRunning);
        }
        finally
        {
            Settle();
        }
    }

    /// <summary>From the first step to where she lands. What is started beside it is waited for.</summary>
    protected abstract IEnumerator Act();

    /// <summary>Starts something that goes on beside her movement and ends with it at the latest.</summary>
    protected Routine Start(IEnumerator steps)
    {
        var routine = Routines.Start(steps);
        beside.Add(routine);
        return routine;
    }

    /// <summary>Everybody sees that it will be more than a plain blow.</summary>
    void Announce()
    {
        var mark = ObjectPooling.CreateParticle(Strokes.SkillMark);
        Model.SetEffectTransform(BodyParts.Bottom, mark?.Transform, isParent: false);
        Tools.SetParticleLiftTime(mark, 1);
    }

    /// <summary>How a blow of this attack throws somebody, if one does.</summary>
    MoveBackAction? ThrowOf(Character unit) => roundAction.attackActions.Find(action => action.underer == unit)?.moveBackAction;

    void Settle()
    {
        beside.ForEach(static routine => routine.Stop());
        beside.Clear();
        Owner.Appearance.IsActing = false;
        // Who leaves in the middle of it sees no more of it.
        if (Battle is { IsRunning: false } || Owner.Appearance.SceneObject == null) return;

        if (Owner.Fight.Rules.IsWaiting) Owner.Fight.Acupoint(0, 1);
        foreach (var action in roundAction.attackActions) End(action);
        foreach (var unit in Owner.Fight.Characters.AliveList)
        {
            if (unit.model is not { } model) continue;
            var thrown = ThrowOf(unit);
            model.Transform.Position = unit == Owner && !unit.IsUseUlt ? unit.FallPosition : thrown?.undererPos ?? unit.Position;
            if (unit == Owner || thrown is not null) SetStandType(unit, model.Transform.Position, false);
        }
    }

    /// <summary>Ties what happens in her movements to her.</summary>
    void InitAnimatorKeys()
    {
        if (Model.Animator is not { } animator) return;
        foreach (var keys in animator.GetBehaviours<AttackMotionStateMachineBehaviour>()) keys.Initialize(Owner);
        foreach (var keys in animator.GetBehaviours<UtilityKeyBehaviour>()) keys.InitKeyActions(Owner);
        Model.InitAnimatorKeys();
    }
}
