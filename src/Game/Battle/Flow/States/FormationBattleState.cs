using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Checks after an attack whether the player's units make a formation, which is a polygon that strengthens them. Shows its effects.</summary>
public sealed class FormationBattleState() : IBattleState("陣型判斷")
{
    const float CallTime = 0.8f, PoseTime = 0.2f, LineTime = 1.5f, EffectTime = 1.8f, CameraTime = 0.4f, HitEffectTime = 0.8f;

    /// <summary>
    /// Later formations are shown faster than the first one of a battle. This is their duration, as a fraction (0 to 1) of the first one's duration.
    /// </summary>
    const float LaterFormationPace = 0.5f;

    static TriangleFormationConfig Effects => ConfigTools.GameConfig!.TriangleFormationConfig;

    /// <summary>Loads the effects of all formations in advance, so that no battle waits for them.</summary>
    public static Task Load()
    {
        var effects = FormationPreset.Instance.Datas.SelectMany(static row => (string[])[row.friendEffect, row.enemyEffect]).Distinct();
        return Task.WhenAll(effects.Select(static key => ObjectPooling.RegisterObject(key, 0)));
    }

    protected override IEnumerator Play()
    {
        var actor = Fight.nowActionCharacter!;
        // Use the position of the model. The game logic moves the unit only at the end of the turn.
        if (Fight.Formations.Find(actor, GetModelPosition) is not { } formation) yield break;
        var durationFactor = Core.GetSystem<BattleStatisticsSystem>() is { HasMadeFormation: true } ? LaterFormationPace : 1;
        Count(formation.Type);
        var (camera, row) = (Core.GetSystem<BattleCameraSystem>()!, FormationPreset.Instance.Find(formation.Type)!);
        var middle = formation.Positions.Aggregate(Vector3.Zero, static (sum, position) => sum + position) / formation.Positions.Length;
        camera.StartFormationCallMovement(actor, middle);
        Core.GetUI<FormationUI>()!.Announce(formation, (CallTime + PoseTime + LineTime - CameraTime) * durationFactor);
        yield return Wait.Seconds(CallTime * durationFactor);
        foreach (var unit in formation.Members)
        {
            if ((middle - GetModelPosition(unit)) with { Y = 0 } is var direction && direction != Vector3.Zero) unit.model?.Transform.Rotation = Angles.LookRotation(direction);
            Pose(unit, "Array01_01");
        }
        Core.GetSystem<BattleTalkSystem>()?.PlayVoice(actor, TalkLineState.Formation, false);
        Show(formation, Effects.SingleEffect_Start, Effects.FormationEffect_Start, (CallTime + PoseTime) * durationFactor);
        yield return Wait.Seconds(PoseTime);

        AudioController.Instance?.PlaySE(Battle.battleAudioConfig.FormationSE, null);
        Show(formation, Effects.SingleEffect_Loop, Effects.FormationEffect_Loop, LineTime * durationFactor);
        yield return Wait.Seconds(LineTime * durationFactor - CameraTime);
        camera.StartFormationMovement(formation.Members);
        yield return Wait.Seconds(CameraTime);

        var enemies = Fight.Formations.FindEnemiesInside(formation).ToList();
        var seen = new List<UtilityActing>();
        Fight.Formations.Launch(actor, formation, seen);
        Battle.RunUtilityActing(seen);
        Battle.UpdateAllCharacterStatesEffect();
        Show(formation, Effects.SingleEffect_End, Effects.FormationEffect_End, EffectTime * durationFactor);
        foreach (var unit in formation.Members)
        {
            Pose(unit, "Array01_03");
            Show(unit, row.friendEffect);
        }
        foreach (var enemy in enemies)
        {
            Show(enemy, row.enemyEffect);
            enemy.Appearance.OnHurt();
        }
        yield return Wait.Seconds(EffectTime * durationFactor);
        foreach (var unit in formation.Members) unit.Appearance.Movement?.SetStandType(unit, GetModelPosition(unit), false);
    }

    static void Pose(Character unit, string state)
        => unit.model?.PlayAnimation($"{(unit.Appearance.Movement?.highDetect(GetModelPosition(unit)) == true ? 2 : 1)}_{state}");

    static Vector3 GetModelPosition(Character unit) => unit.model?.Transform.Position ?? unit.Position;

    static void Count(FormationType type)
    {
        if (Core.GetSystem<BattleStatisticsSystem>() is not { } statistics) return;
        if (type == FormationType.Triangle) statistics.AddFormationCount3();
        else if (type == FormationType.Rectangle) statistics.AddFormationCount4();
        else statistics.AddFormationCount5();
    }

    /// <summary>Shows the visual effect of the formation on one unit.</summary>
    static void Show(Character unit, string effect)
    {
        var particles = ObjectPooling.CreateParticle(effect);
        unit.model?.SetEffectTransform(BodyParts.Hip, particles?.Transform, true);
        Tools.SetParticleLiftTime(particles, HitEffectTime);
    }

    /// <summary>Shows a light at each member, and a line from each member to the next one.</summary>
    static void Show(Formation formation, SceneObject? member, SceneObject? line, float seconds)
    {
        var up = new Vector3(0, 0.2f, 0);
        for (var i = 0; i < formation.Members.Length; i++)
        {
            var (from, to) = (formation.Positions[i], formation.Positions[(i + 1) % formation.Positions.Length]);
            if (ObjectPooling.CreateParticle(member) is { } light)
            {
                light.Transform.Position = from;
                Tools.SetParticleLiftTime(light, seconds);
            }
            if (ObjectPooling.CreateParticle(line) is not { } side) continue;
            side.Transform.Position = Vector3.Zero;
            foreach (var band in side.GetAllBelow<LineRenderer>()) band.Points = [from + up, to + up];
            if (side.Child("dot")?.Get<ParticleSystem>() is { } sparks)
            {
                // Stretch the sparks over the whole line between the two units.
                sparks.Transform.Position = (from + to) / 2 + up;
                sparks.Transform.Rotation = Angles.LookRotation(to - from) * Angles.AroundAxis(Vector3.UnitY, 90);
                sparks.ShapeRadius = Vector3.Distance(from, to) / 2;
            }
            Tools.SetParticleLiftTime(side, seconds);
        }
    }
}
