using System.Collections;
using Kelto.UltimateSkill;

namespace Kelto.BattleScene;

/// <summary>
/// Plays an ultimate that has a timeline, an animation with its own cameras and effects. During this time, the attacker and the targets are outside of the
/// arena.
/// Afterwards, all units return to their positions.
/// </summary>
public sealed class UltimateSkillAction
{
    const string ANIMATION_TRACK_NAME = "Animation Track", loc_EnemyName = "loc_Enemy", BossMarker = "loc_EnemyBoss";

    static readonly string[] multiloc_EnemyNames = ["loc_Enemy1", "loc_Enemy2", "loc_Enemy3", "loc_Enemy4", "loc_Enemy5"];

    readonly Character character;
    readonly SceneObject root;
    readonly Director director;

    public UltimateSkillAction(Character character)
    {
        this.character = character;
        root = character.Appearance.SceneObject!.Child("Root")!;
        director = root.GetOrAdd<Director>();
        director.Timeline = character.UltimateSkill!.UltimateSkillAnim;
        if (director.GetBinding(ANIMATION_TRACK_NAME) is null) director.SetBinding(ANIMATION_TRACK_NAME, root);
    }

    static BattleManager Battle => BattleManager.GetInstance()!;

    public IEnumerator _StartUltSkillAction()
    {
        var (cameraSystem, panels) = (Core.GetSystem<BattleCameraSystem>()!, Battle.Object.Child("UICamera")!);
        var main = cameraSystem.MainCamera;
        var targets = character.Fight.Rules.roundAction.attackActions[0].damageActions.Select(static hit => hit.underer!)
            .Where(unit => unit != character && unit.model is not null).Distinct().ToArray();
        var moved = targets.Prepend(character).Select(static unit => new CharacterData(unit.Appearance.SceneObject!.Transform)).ToArray();
        // Move the battle camera before the attacker leaves the arena. Otherwise, the camera would follow the attacker.
        cameraSystem.StartUltSkillMovement(character, character.Position, targets);
        var camera = UltimateSkillCamera.CreateCamera(root, true);
        var cameras = UltimateSkillCamera.CreateEngineCameras(root, camera);
        try
        {
            Material.Globals.Set("BATTLEMAPSETTING", 0);
            main.Enabled = panels.ActiveSelf = false;
            DynamicBoneManager.SwitchChange(root, false);
            MoveTo(character.Appearance.SceneObject!, Battle.Object.Child("UltimateSkillPosition")!);
            SetEnemy(targets);
            DynamicBoneManager.SwitchChange(root, ConfigTools.UserConfig?.optionSetting.qualityData.physicalSimulation ?? true);
            director.Play();
            yield return Wait.Seconds(director.Duration);
        }
        finally
        {
            director.OrNull()?.Stop();
            cameras.OrNull()?.DestroyNow();
            camera.OrNull()?.ActiveSelf = false;
            foreach (var marker in targets.Select(static unit => unit.Appearance.SceneObject.OrNull()?.Child("Root")?.Get<SetHitPoint>()))
                marker?.DestroyNow();
            foreach (var position in moved) position.Restore();
            if (main.Exists()) main.Enabled = true;
            panels.OrNull()?.ActiveSelf = true;
            Material.Globals.Set("BATTLEMAPSETTING", 1);
        }
        foreach (var unit in targets) unit.Appearance.Movement!.SetStandType(unit, unit.Position, isForce: true);
    }

    /// <summary>
    /// Moves the targets in front of the attacker. The attacker's model has markers for the position of a single target, of up to five targets, and of a boss.
    /// Further targets stay where they are.
    /// </summary>
    void SetEnemy(Character[] targets)
    {
        var isAlone = character.UltimateSkill!.Range == UtilityRange.Single;
        var others = new Queue<string>(isAlone ? [loc_EnemyName] : multiloc_EnemyNames);
        var bosses = isAlone ? others : new Queue<string>([BossMarker]);
        foreach (var unit in targets)
        {
            unit.Appearance.SceneObject!.Child("Root")!.GetOrAdd<SetHitPoint>().isBigBoss = unit.IsBoss;
            if ((unit.IsBoss ? bosses : others).TryDequeue(out var position))
                MoveTo(unit.Appearance.SceneObject, root.Child(position) ?? new SceneObject(position, root));
        }
    }

    static void MoveTo(SceneObject unit, SceneObject position)
    {
        unit.Transform.SetParent(position.Transform, keepWorld: true);
        (unit.Transform.LocalPosition, unit.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }

    /// <summary>Stores the position, rotation and parent that a unit had before the timeline, to restore them afterwards.</summary>
    sealed class CharacterData(Transform unit)
    {
        readonly Vector3 prePosition = unit.Position;
        readonly Quaternion preRotation = unit.Rotation;
        readonly Transform? preParent = unit.Parent;

        public void Restore()
        {
            if (!unit.Object.Exists()) return;
            unit.SetParent(preParent, keepWorld: true);
            (unit.Position, unit.Rotation) = (prePosition, preRotation);
        }
    }
}
