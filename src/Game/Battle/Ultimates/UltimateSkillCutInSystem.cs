using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Plays ultimates: the unit charges up, a full-screen picture (cut-in) covers the battle, and the unit strikes all targets at once.
/// For a boss, there is no such picture. The camera shows the boss from nearby instead.
/// </summary>
public sealed class UltimateSkillCutInSystem : IGameSystem
{
    /// <summary>Maximum time for which the camera stays close to the target after the hit, in seconds.</summary>
    const float MaxCloseUpTime = 0.3f;

    /// <summary>Time for which the damage of all targets is shown before the attacker returns, in seconds.</summary>
    const float DamageDisplayTime = 0.8f;

    UltimateCutIns? cutIns;

    /// <summary>False if the scene has no camera for the full-screen pictures (cut-ins) of ultimates. These pictures are then left out.</summary>
    public bool IsReady => cutIns is not null;

    static BattleManager Battle => BattleManager.GetInstance()!;

    public Task Initialize()
    {
        if (Battle.Object.Child("SkillCutCamera") is { } camera) cutIns = new UltimateCutIns(camera);
        return Task.CompletedTask;
    }

    public void Release() => cutIns?.Release();

    /// <summary>
    /// Loads the full-screen pictures (cut-ins) for the ultimates of new units in advance, so that an ultimate never waits. They stay compressed, because most
    /// of them are never shown.
    /// </summary>
    public Task InitCharacterSkillCut(IEnumerable<Character> units)
        => cutIns is null ? Task.CompletedTask : Task.WhenAll(units.Where(static unit => unit is { UltimateSkill: not null, Appearance.UltimateSkillCut: null }).Select(cutIns.Create));

    /// <summary>Plays the whole ultimate, until the unit is back at its position.</summary>
    /// <param name="OnDamaged">Called for each hit when its damage must be applied.</param>
    /// <param name="skillCutName">Name of the full-screen picture (cut-in) at the start; empty for none.</param>
    public IEnumerator _StartAction(Character actor, Action<ProcessedData> OnDamaged, string skillCutName) => actor.Appearance.Movement!._Process(OnDamaged, actor switch
    {
        { UltimateSkill.UltimateSkillAnim: not null } => new UltimateSkillAction(actor)._StartUltSkillAction(),
        { WeaponType: WeaponType.HorsePython } => PlayDarkened(actor, night => BossUlt(actor, (Boss_HorsePython)actor.Appearance.Movement, night)),
        _ => GeneralUlt(actor, actor.Appearance.Movement, skillCutName),
    });

    IEnumerator GeneralUlt(Character actor, IMovement movement, string skillCutName)
    {
        yield return PlayDarkened(actor, night => PlayStrike(actor, movement, skillCutName, night));
        try
        {
            yield return movement.JumpBack(isCloseUp: true);
        }
        finally
        {
            Core.GetSystem<BattleCameraSystem>()?.EndSingleCloseUp();
        }
    }

    /// <summary>Darkens the arena during an ultimate.</summary>
    static IEnumerator PlayDarkened(Character actor, Func<Nightfall?, IEnumerator> playStrike)
    {
        var night = Nightfall.Darken(actor.Appearance.Movement!.WeaponEffects.UltimateEffect);
        try
        {
            yield return playStrike(night);
        }
        finally
        {
            night.OrNull()?.EndNight();
        }
    }

    /// <summary>Plays the ultimate until the player has seen the damage.</summary>
    IEnumerator PlayStrike(Character actor, IMovement movement, string skillCutName, Nightfall? night)
    {
        var (cameraSystem, action) = (Core.GetSystem<BattleCameraSystem>()!, actor.Fight.Rules.roundAction.attackActions[0]);
        var (strikePosition, lastHitTime) = (movement.FindUltimatePosition(cameraSystem.PlayerDirection), 0f);
        Core.GetUI<ActionLineUI>()?.CloseTargetActionUI();
        using var stage = new UltimateStage(actor);
        cameraSystem.StartUltimateMovement(actor);
        yield return movement.ChargeUp();
        yield return Wait.Until(() => stage.IsReady);
        if (cutIns?.Find(skillCutName) is { } cut) yield return cutIns.Play(cut, LookAtTarget, Strike);
        else
        {
            LookAtTarget();
            Strike();
        }
        yield return Wait.Seconds(lastHitTime - Clock.Time);
        night?.LightUp(action.underer);
        cameraSystem.CutNearAndMoveBack(DamageDisplayTime);
        var left = MaxCloseUpTime;
        for (; left > 0 && cameraSystem is { IsCloseUp: true, SingleUnit: null }; left -= Clock.Delta) yield return null;
        if (actor.Faction == Faction.Sabrel) movement.Finish();
        // If the battle is won, let the camera show the fall of the last enemy before the panels return.
        for (; left > 0 && cameraSystem.IsCloseUp; left -= Clock.Delta) yield return null;
        stage.Open();
        yield return Wait.Seconds(DamageDisplayTime);

        // Hides the attacker until its strike, and moves the camera close to the target.
        void LookAtTarget()
        {
            cameraSystem.EndCloseUp();
            stage.HideActor();
            cameraSystem.CutToFaces(actor, strikePosition, action.underer);
            cameraSystem.StartUltSkillMovement(actor, strikePosition, action.damageActions.Select(static hit => hit.underer!));
        }

        void Strike()
        {
            stage.ShowActor();
            var seconds = movement.BeginUltimate(strikePosition);
            lastHitTime = Clock.Time + seconds;
            cameraSystem.MoveToAttacker(actor, seconds);
        }
    }

    /// <summary>Plays the ultimate of a boss: the camera looks up at the boss, and then shows the targets when the strike begins.</summary>
    static IEnumerator BossUlt(Character actor, Boss_HorsePython movement, Nightfall? night)
    {
        const string strike = "UltWait01";
        const float warning = 0.4f, breath = 0.8f, quake = 1.6f;
        var (cameraSystem, panels, isSeen) = (Core.GetSystem<BattleCameraSystem>()!, Battle.Object.Child("UICamera"), false);
        var seen = 0f;
        var others = actor.Fight.Characters.StandingList.Where(unit => unit != actor && unit.Faction == actor.Faction).Select(static unit => unit.model).ToArray();
        try
        {
            panels?.ActiveSelf = false;
            cameraSystem.StartBossUseUltSkillMovement(() => isSeen = true);
            cameraSystem.CutToBoss(actor);
            yield return Wait.Until(() => isSeen);
            seen = MathF.Max(movement.BeginUltimateStrike(strike) - warning, 0);
            cameraSystem.StartUltSkillMovement(actor, actor.Position, actor.Fight.Rules.roundAction.attackActions[0].damageActions.Select(static hit => hit.underer!));
            yield return Wait.Seconds(seen);
        }
        finally
        {
            cameraSystem.EndCloseUp();
            panels.OrNull()?.ActiveSelf = true;
        }
        try
        {
            // Hide the other enemies, because they would be between the camera and the boss's fire.
            Show(others, false);
            night?.LightUp(actor.Fight.Rules.roundAction.attackActions[0].underer);
            cameraSystem.StartCameraShake(isCri: true, quake);
            yield return movement.Breathe(breath);
            yield return Wait.Seconds(movement.GetAnimatorStateLength(strike) - seen - breath);
        }
        finally
        {
            Show(others, true);
        }
    }

    static void Show(IEnumerable<CharacterModel?> models, bool isSeen)
    {
        foreach (var model in models)
            if (model is { CharacterGameObject.IsDestroyed: false }) model.EnabledRenderer(isSeen);
    }
}
