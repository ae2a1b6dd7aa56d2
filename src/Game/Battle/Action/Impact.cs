using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows how strong a hit is: time almost stops for a moment (hit stop) and the camera shakes. A strong hit is shown in a close-up.</summary>
static class Impact
{
    const string Tag = "_HitSlowMotion";

    /// <summary>
    /// Time almost stops for a moment when a weapon hits (hit stop). This is the speed of time then, as a fraction (0 to 1) of the battle speed.
    /// </summary>
    const float HitStopTimeScale = 0.05f;

    /// <summary>
    /// Time almost stops for a moment when a weapon hits (hit stop). This is the time in which the battle then returns to its normal speed, in seconds.
    /// </summary>
    const float RecoverySeconds = 0.09f;

    /// <summary>Time almost stops for a moment when a weapon hits (hit stop). For a critical hit, this moment is longer by this number of seconds.</summary>
    const float CriticalSeconds = 0.05f;

    /// <summary>Time almost stops for a moment when a weapon hits (hit stop). For a counter-attack, this moment is longer by this number of seconds.</summary>
    const float CounterAttackSeconds = 0.03f;

    /// <summary>Duration of the slow motion in a close-up, in seconds. The player needs this time to recognise both faces.</summary>
    const float StrongHitSeconds = 0.3f;

    /// <summary>Speed of time during the slow motion in a close-up, as a fraction (0 to 1) of the battle speed.</summary>
    const float StrongHitTimeScale = 0.18f;

    /// <summary>Time between a strong hit and the start of the slow motion in its close-up, in seconds.</summary>
    const float StrongHitDelay = 0.07f;

    /// <summary>
    /// The fall of the last enemy is shown in slow motion. This is the speed of time at its start, as a fraction (0 to 1) of the battle speed.
    /// </summary>
    const float DefeatTimeScale = 0.5f;

    /// <summary>Maximum time for which the camera follows the fall of the last enemy, in seconds.</summary>
    const float LongestDefeatSeconds = 2.6f;

    static Routine? strongHitRoutine;

    /// <summary>Target of the strong hit that is shown in slow motion now; null if there is none.</summary>
    static Character? strongHitTarget;

    /// <summary>True while a strong hit or the defeat of the last enemy is shown in slow motion.</summary>
    public static bool IsStrongHitShown => strongHitRoutine is { IsRunning: true };

    /// <summary>
    /// Shows how strong a hit is, at the moment when the weapon touches the target: shakes the camera, moves the target's body, and slows the time down.
    /// </summary>
    /// <param name="isCri">True for a critical hit.</param>
    /// <param name="isCounter">True if the hit belongs to a counter-attack.</param>
    public static void Show(Character target, bool isCri, bool isCounter)
    {
        var (force, attacker) = (GetForce(target), target.Fight.nowActionCharacter);
        Core.GetSystem<BattleCameraSystem>()?.StartCameraShake(isCri, force);
        // Push the target away from the attacker. If a counter-attack hits the attacker itself, push the attacker backward.
        if (attacker?.model is { } other && target.model is { } model)
            model.CharacterGameObject.Get<ProceduralAnimation>()?.StartHitReaction(attacker == target ? model.Transform.Position + model.Transform.Forward : other.Transform.Position, force);
        // A new hit does not interrupt the close-up of a strong hit. The exception is a hit on another target that wins the battle.
        if (IsStrongHitShown && (target == strongHitTarget || !WinsBattle(target))) return;
        Routines.StopAll(Tag);
        var hitsAttacker = isCounter || attacker == target;
        if (attacker is not null && (WinsBattle(target) || !hitsAttacker && (isCri || attacker.IsUseUlt || IsLastOfSide(target))))
            (strongHitTarget, strongHitRoutine) = (target, Routines.Start(ShowStrongHit(attacker, target, hitsAttacker), Tag));
        else Routines.Start(SlowMotion(GetHitStop(attacker?.WeaponType) * force + (isCri ? CriticalSeconds : 0) + (isCounter ? CounterAttackSeconds : 0)), Tag);
    }

    /// <summary>Returns to the normal battle speed at once, and ends the close-up of a strong hit.</summary>
    public static void End() => Routines.StopAll(Tag);

    /// <summary>Returns whether the target is defeated and was the last unit of its side.</summary>
    static bool IsLastOfSide(Character target) => target.IsDead && !target.Fight.Characters.AliveList.Exists(unit => unit.Faction == target.Faction);

    /// <summary>Returns whether the player has won the battle with this hit.</summary>
    public static bool WinsBattle(Character target) => target.Faction == Faction.Monster && IsLastOfSide(target) && BattleManager.GetInstance() is { IsDecided: true }
        && target.Fight.Rules.roundAction.attackActions is [.., var last] && (target == last.underer || target == last.attacker);

    /// <summary>Shows a strong hit in slow motion, if possible in a close-up of both faces. The panels are hidden during the close-up.</summary>
    /// <param name="hitsAttacker">True if a counter-attack hits the attacker. There is no close-up in this case, unless the hit wins the battle.</param>
    static IEnumerator ShowStrongHit(Character attacker, Character target, bool hitsAttacker)
    {
        var (camera, panels) = (Core.GetSystem<BattleCameraSystem>(), BattleManager.GetInstance()?.Object.Child("UICamera"));
        // If the camera already shows a close-up of both units, as during an ultimate, it only moves closer.
        if (!hitsAttacker) camera?.CutNearer(attacker, target);
        var isClose = !hitsAttacker && (camera is { IsCloseUp: true } || camera?.CutToFaces(attacker, attacker.model!.Transform.Position, target) == true);
        var winner = WinsBattle(target) ? target.Fight.Rules.roundAction.LastFighter(Faction.Sabrel) : null;
        if (winner is not null && !isClose) camera?.ShowLastDefeat(winner, target);
        isClose |= winner is not null && camera is not null;
        // Darken the arena for a moment. During an ultimate, the arena is already dark.
        var night = attacker.IsUseUlt ? null : Nightfall.Flash(attacker.Appearance.Movement?.WeaponEffects.CriticalEffect, target);
        try
        {
            if (isClose) panels?.ActiveSelf = false;
            yield return isClose ? SlowMotion(StrongHitSeconds, StrongHitDelay, StrongHitTimeScale) : SlowMotion(GetHitStop(attacker.WeaponType) + CriticalSeconds);
            night.OrNull()?.EndNight();
            if (winner is not null && isClose) yield return ShowLastDefeat(winner, target, camera!, panels);
        }
        finally
        {
            night.OrNull()?.EndNight();
            if (isClose)
            {
                camera!.EndCloseUp();
                panels.OrNull()?.ActiveSelf = true;
            }
            // Clear the static field. Otherwise, the whole battle would stay in memory after its end, because the unit refers to it.
            strongHitTarget = null;
        }
    }

    /// <summary>Follows the last defeated enemy with the camera until its model has disappeared and the battle can end.</summary>
    static IEnumerator ShowLastDefeat(Character winner, Character defeated, BattleCameraSystem camera, SceneObject? panels)
    {
        try
        {
            for (var time = 0f; time < LongestDefeatSeconds && (IsSeen() || BattleManager.GetInstance() is { IsOver: false }); time += Clock.Delta)
            {
                GameTime.SetTimeScale(float.Lerp(DefeatTimeScale, 1, MathF.Min(time, 1)) * GameTime.CurrentTimeScaleRecord);
                // Hide the panels again in every frame, because the end of an ultimate shows them.
                panels.OrNull()?.ActiveSelf = false;
                camera.ShowLastDefeat(winner, defeated);
                yield return null;
            }
        }
        finally
        {
            GameTime.SetTimeScale(BattleManager.GetInstance() is null ? 1 : GameTime.CurrentTimeScaleRecord);
        }

        bool IsSeen() => defeated.model is { CharacterGameObject: { IsDestroyed: false, ActiveSelf: true } };
    }

    /// <summary>
    /// Returns how long the time almost stops for a normal hit, in seconds. The time is short for daggers, because they hit twice in one strike.
    /// </summary>
    static float GetHitStop(WeaponType? weapon) => weapon switch
    {
        WeaponType.Heavy or WeaponType.HorsePython => 0.12f,
        WeaponType.Throw => 0.08f,
        WeaponType.Small => 0.035f,
        _ => 0.08f,
    };

    /// <summary>
    /// Returns the strength of the hardest hit on the target in this turn, as a factor from 0.6 to 1.6. The maximum is reached when a hit takes half of the
    /// target's maximum health.
    /// </summary>
    public static float GetForce(Character target)
    {
        var damage = GetHits(target).Select(static hit => hit.damage).DefaultIfEmpty().Max();
        return 0.6f + Math.Clamp(2f * damage / target.GetMaxHp(), 0, 1);
    }

    /// <summary>Returns whether a critical hit or an ultimate knocks the target down. Bosses stay on their feet.</summary>
    public static bool KnocksDown(Character target)
        => !target.IsBoss && (target.Fight.nowActionCharacter is { IsUseUlt: true } attacker && attacker != target || GetHits(target).Any(static hit => hit.isCri));

    static IEnumerable<DamageAction> GetHits(Character target)
        => target.Fight.Rules.roundAction.attackActions.SelectMany(static action => action.damageActions).Where(hit => hit.underer == target);

    /// <summary>Slows the battle down for a moment. The duration does not depend on the battle speed that the player has selected.</summary>
    /// <param name="seconds">Duration of the slow motion, in seconds of real time.</param>
    /// <param name="delay">Time at normal speed before the slow motion, in seconds. The weapon trail appears during this time.</param>
    /// <param name="slowest">Speed of time during the slow motion, as a fraction (0 to 1) of the battle speed.</param>
    static IEnumerator SlowMotion(float seconds, float delay = 0, float slowest = HitStopTimeScale)
    {
        try
        {
            for (var time = -delay; time < seconds + RecoverySeconds; time += Clock.UnscaledDelta)
            {
                var speed = time < 0 ? 1 : float.Lerp(slowest, 1, Math.Clamp((time - seconds) / RecoverySeconds, 0, 1));
                GameTime.SetTimeScale(speed * GameTime.CurrentTimeScaleRecord);
                yield return null;
            }
        }
        finally
        {
            GameTime.SetTimeScale(BattleManager.GetInstance() is null ? 1 : GameTime.CurrentTimeScaleRecord);
        }
    }
}
