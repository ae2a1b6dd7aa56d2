using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Plays ultimates: the unit charges up, a cut-in covers the battle, and the unit strikes all targets at once.
/// A boss has no cut-in. The camera shows the boss from nearby instead.
/// </summary>
public sealed class UltimateSkillCutInSystem : IGameSystem
{
    /// <summary>Maximum time for which the close-up stays after the hit, in seconds.</summary>
    const float FaceTime = 0.3f;

    /// <summary>Time for which the damage of all targets is shown before the attacker returns, in seconds.</summary>
    const float HitTime = 0.8f;

    SkillCuts? cuts;

    /// <summary>False if the scene has no camera for cut-ins. Ultimates then have no cut-in.</summary>
    public bool IsReady => cuts is not null;

    static BattleManager Battle => BattleManager.GetInstance()!;

    public Task Initialize()
    {
        if (Battle.Object.Child("SkillCutCamera") is { } camera) cuts = new SkillCuts(camera);
        return Task.CompletedTask;
    }

    public void Release() => cuts?.Release();

    /// <summary>
    /// Loads the cut-ins of new units in advance, so that an ultimate never waits. They stay compressed, because most of them are never shown.
    /// </summary>
    public Task InitCharacterSkillCut(IEnumerable<Character> units)
        => cuts is null ? Task.CompletedTask : Task.WhenAll(units.Where(static unit => unit is { UltimateSkill: not null, Appearance.UltimateSkillCut: null }).Select(cuts.Create));

    /// <summary>Plays the whole ultimate, until the unit is back at its position.</summary>
    /// <param name="OnDamaged">Called for each hit when its damage must be applied.</param>
    /// <param name="skillCutName">Name of the cut-in; empty for none.</param>
    public IEnumerator _StartAction(Character actor, Action<ProcessedData> OnDamaged, string skillCutName) => actor.Appearance.Movement!._Process(OnDamaged, actor switch
    {
        { UltimateSkill.UltimateSkillAnim: not null } => new UltimateSkillAction(actor)._StartUltSkillAction(),
        { WeaponType: WeaponType.HorsePython } => ByNight(actor, night => BossUlt(actor, (Boss_HorsePython)actor.Appearance.Movement, night)),
        _ => GeneralUlt(actor, actor.Appearance.Movement, skillCutName),
    });

    IEnumerator GeneralUlt(Character actor, IMovement movement, string skillCutName)
    {
        yield return ByNight(actor, night => Blow(actor, movement, skillCutName, night));
        try
        {
            yield return movement.LeapHome(isPortrayed: true);
        }
        finally
        {
            Core.GetSystem<BattleCameraSystem>()?.LeaveStruck();
        }
    }

    /// <summary>Darkens the arena during an ultimate.</summary>
    static IEnumerator ByNight(Character actor, Func<Nightfall?, IEnumerator> blow)
    {
        var night = Nightfall.Fall(actor.Appearance.Movement!.Strokes.UltimateEffect);
        try
        {
            yield return blow(night);
        }
        finally
        {
            night.OrNull()?.Lift();
        }
    }

    /// <summary>Plays the ultimate until the player has seen the damage.</summary>
    IEnumerator Blow(Character actor, IMovement movement, string skillCutName, Nightfall? night)
    {
        var (eyes, action) = (Core.GetSystem<BattleCameraSystem>()!, actor.Fight.Rules.roundAction.attackActions[0]);
        var (footing, blow) = (movement.FindFooting(eyes.Ahead), 0f);
        Core.GetUI<ActionLineUI>()?.CloseTargetActionUI();
        using var stage = new UltimateStage(actor);
        eyes.StartUltimateMovement(actor);
        yield return movement.Gather();
        yield return Wait.Until(() => stage.IsReady);
        if (cuts?.Find(skillCutName) is { } cut) yield return cuts.Play(cut, LookAtTarget, Strike);
        else
        {
            LookAtTarget();
            Strike();
        }
        yield return Wait.Seconds(blow - Clock.Time);
        night?.Flare(action.underer);
        eyes.DrawBack(HitTime);
        var left = FaceTime;
        for (; left > 0 && eyes is { IsClose: true, Portrayed: null }; left -= Clock.Delta) yield return null;
        if (actor.Faction == Faction.Sabrel) movement.Finish();
        // If the battle is won, the camera shows the whole fall of the last enemy.
        for (; left > 0 && eyes.IsClose; left -= Clock.Delta) yield return null;
        stage.Open();
        yield return Wait.Seconds(HitTime);

        // The camera shows the target alone. The attacker is invisible until the strike.
        void LookAtTarget()
        {
            eyes.CutBack();
            stage.HideActor();
            eyes.CutToFaces(actor, footing, action.underer);
            eyes.StartUltSkillMovement(actor, footing, action.damageActions.Select(static hit => hit.underer!));
        }

        void Strike()
        {
            stage.ShowActor();
            var seconds = movement.BeginUltimate(footing);
            blow = Clock.Time + seconds;
            eyes.ComeTo(actor, seconds);
        }
    }

    /// <summary>Plays the ultimate of a boss: the camera looks up at the boss, and then shows the targets when the strike begins.</summary>
    static IEnumerator BossUlt(Character actor, Boss_HorsePython movement, Nightfall? night)
    {
        const string strike = "UltWait01";
        const float warning = 0.4f, breath = 0.8f, quake = 1.6f;
        var (eyes, panels, isSeen) = (Core.GetSystem<BattleCameraSystem>()!, Battle.Object.Child("UICamera"), false);
        var seen = 0f;
        var others = actor.Fight.Characters.StandingList.Where(unit => unit != actor && unit.Faction == actor.Faction).Select(static unit => unit.model).ToArray();
        try
        {
            panels?.ActiveSelf = false;
            eyes.StartBossUseUltSkillMovement(() => isSeen = true);
            eyes.CutToChief(actor);
            yield return Wait.Until(() => isSeen);
            seen = MathF.Max(movement.Begin(strike) - warning, 0);
            eyes.StartUltSkillMovement(actor, actor.Position, actor.Fight.Rules.roundAction.attackActions[0].damageActions.Select(static hit => hit.underer!));
            yield return Wait.Seconds(seen);
        }
        finally
        {
            eyes.CutBack();
            panels.OrNull()?.ActiveSelf = true;
        }
        try
        {
            // Hide the other enemies, because they would stand in front of the fire.
            Show(others, false);
            night?.Flare(actor.Fight.Rules.roundAction.attackActions[0].underer);
            eyes.StartCameraShake(isCri: true, quake);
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
