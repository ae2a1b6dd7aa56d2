using Kelto.BattleScene;

namespace Kelto;

/// <summary>Belongs to a strike animation, and shows the hits of the attack at the right times during the animation.</summary>
public sealed class AttackMotionStateMachineBehaviour : KeyedBehaviour
{
    /// <summary>Name of the strike's animation state.</summary>
    [Authored] public string stateName = "";

    [Authored] public BehaviourSkill? normalAttack;

    /// <summary>Hits and effects that replace those of the normal attack when the unit uses its weapon skill; null to use the same.</summary>
    [Authored] public BehaviourSkill? weaponSkill;

    readonly List<AnimatorStateKey> keys = [];
    Character? character;

    /// <summary>The attack whose hits this strike animation shows; null while the animation does not play.</summary>
    public AttackAction? AttackAction { get; set; }

    /// <summary>Projectiles that the unit has thrown in this strike.</summary>
    public List<SceneObject> CurBullets { get; } = [];

    public BehaviourSkill Main => character is { IsWeaponSkill: true } && weaponSkill is not null ? weaponSkill : normalAttack!;

    /// <summary>Sets the unit that plays this animation state.</summary>
    public void Initialize(Character unit)
    {
        character = unit;
        Prepare(normalAttack ??= new BehaviourSkill());
        if (weaponSkill is not null) Prepare(weaponSkill);
    }

    protected override void PerformUntil(float time)
    {
        if (character is null) return;
        foreach (var key in Main.effectKeys) Invoke(key);
        foreach (var key in Main.attackKeys) Invoke(key);
        foreach (var key in Main.hitKeys) Invoke(key);

        void Invoke(AnimatorStateKey key)
        {
            if (key.time <= time) key.Invoke();
        }
    }

    protected override void Reset() => keys.ForEach(static key => key.isInvoked = false);

    protected override void OnExit(Animator animator, StateInfo state, int layer)
    {
        base.OnExit(animator, state, layer);
        AttackAction = null;
        CurBullets.Clear();
    }

    void Prepare(BehaviourSkill skill)
    {
        if (skill.hitKeys.Count == 0)
            skill.hitKeys = BehaviourSkill.ReadHits((mark, number) => character!.model!.Animator!.GetMarkerTime(stateName, mark, number));
        var bullets = new Queue<Bullet>(skill.bullets);
        foreach (var key in skill.hitKeys)
        {
            if (key.isThrow) key.bullet = bullets.TryDequeue(out var own) ? own : new Bullet();
            key.action = () => Hit(key);
        }
        foreach (var key in skill.effectKeys.Concat(skill.attackKeys)) key.action = () => key.Show(character!.model!);
        keys.AddRange([.. skill.effectKeys, .. skill.attackKeys, .. skill.hitKeys]);
    }

    void Hit(HitKeyFrame key)
    {
        if (AttackAction is not { } action) return;
        foreach (var hit in action.GetHitsBy(character!))
        {
            if (key.bullet is { } bullet) Throw(bullet, key, action, hit);
            else ShowHit(key, action, hit);
        }
    }

    void Throw(Bullet bullet, HitKeyFrame key, AttackAction action, DamageAction hit)
    {
        if (character!.IsUseUlt) Core.GetSystem<BattleCameraSystem>()?.FollowProjectile(bullet.duration);
        // In a close-up, the target can be hidden. Then do not show the projectile either.
        if (hit.underer!.model is { IsDrawn: true } target) ShowProjectile(bullet, target);
        Routines.Start(Later());

        System.Collections.IEnumerator Later()
        {
            yield return Wait.Seconds(bullet.duration);
            ShowHit(key, action, hit);
        }
    }

    void ShowProjectile(Bullet bullet, CharacterModel target)
    {
        var template = bullet.effect ?? character!.Appearance.Movement!.WeaponEffects.Projectile;
        if (template is null || ObjectPooling.GetObject(template) is not { } flying) return;
        var (from, to) = (character!.model!.GetEffectPosition(bullet.bodyParts), target.GetEffectPosition(BodyParts.Hip));
        (flying.Transform.Position, flying.Transform.Forward) = (from, to - from);
        flying.Transform.MoveInWorldTo(to, bullet.duration).With(Ease.Linear).Then(() =>
        {
            if (flying.Get<Missile>() is { } missile) missile.EndFlight();
            else flying.ActiveSelf = false;
        });
        CurBullets.Add(flying);
    }

    void ShowHit(HitKeyFrame key, AttackAction action, DamageAction hit)
    {
        var weaponEffects = character!.Appearance.Movement!.WeaponEffects;
        // In a counter-attack, both units strike at the same time. Play no hurt animation, because it would interrupt the strike of the unit that is hit.
        var continuesStrike = action.counterAttackType == CounterAttackType.CounterAttack && (hit.underer == action.underer || hit.underer == action.attacker);
        var isUltimate = character.IsUseUlt && hit.underer == action.underer;
        var effect = isUltimate ? weaponEffects.UltimateEffect : weaponEffects.GetHitEffect(hit, character.IsWeaponSkill);
        hit.underer!.Appearance.OnHurt(key.effect ?? effect, key.sound ?? weaponEffects.GetHitSound(hit), key.bodyParts, hit.isMiss,
            playAnimation: key.playHurtAnimation && !continuesStrike, isFollow: key.followType != EffectFollowType.NoFollow,
            hit.isCri, isCounter: character != action.attacker, placeEffect: key.effect is null ? Place : null);
        if (!hit.isMiss && hit.underer.model is { } targetModel) weaponEffects.ShowGroundMark(targetModel);
        // Play the sounds of an ultimate only once, even if it hits several targets.
        if (character.IsUseUlt && hit == action.GetHitsBy(character).Find(static other => !other.isMiss))
            foreach (var sound in weaponEffects.UltimateSounds) AudioController.Instance?.PlaySE(sound, character.model!.Transform.Position);

        void Place(Transform effect)
        {
            var (target, (hilt, tip)) = (hit.underer.model!, weaponEffects.Blade);
            if (isUltimate) target.PlaceOnGround(effect, hilt, Core.GetSystem<BattleCameraSystem>()?.MainCamera.Transform.Position ?? hilt);
            else target.PlaceAtHit(effect, hilt, key.bullet is null ? tip : target.GetEffectPosition(BodyParts.Hip));
        }
    }
}
