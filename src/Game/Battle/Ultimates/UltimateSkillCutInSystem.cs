using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Plays ultimates: she leaves the field, a picture opens over the battle, and then all whom it reaches feel it at once.
/// A boss has no picture; it is looked at, and strikes.
/// </summary>
public sealed class UltimateSkillCutInSystem : IGameSystem
{
    /// <summary>So long one sees what it has done, before she comes back.</summary>
    const float HitTime = 0.9f;

    /// <summary>The templates are laid out in units of the world.</summary>
    static readonly Vector3 size = new(100, 100, 1);

    readonly Dictionary<string, SceneObject> skillCutDict = [];
    SceneObject? skillCutCamera;

    /// <summary>Without the camera ultimates are played without pictures.</summary>
    public bool IsReady => skillCutCamera is not null;

    static BattleManager Battle => BattleManager.GetInstance()!;

    public Task Initialize()
    {
        skillCutCamera = Battle.Object.Child("SkillCutCamera");
        return Task.CompletedTask;
    }

    public void Release()
    {
        foreach (var cut in skillCutDict.Values) cut.OrNull()?.DestroyNow();
        skillCutDict.Clear();
    }

    /// <summary>Gets the pictures of those who have come, so that nothing is loaded while one is shown. Who shares a picture shares its copy.</summary>
    public Task InitCharacterSkillCut(IEnumerable<Character> units)
        => Task.WhenAll(units.Where(static unit => unit is { UltimateSkill: not null, Appearance.UltimateSkillCut: null }).Select(CreateSkillCut));

    /// <summary>The whole ultimate of somebody, until she stands there again.</summary>
    /// <param name="OnDamaged">Hears of each hit when it counts.</param>
    /// <param name="skillCutName">Of the template that is shown; nothing for none.</param>
    public IEnumerator _StartAction(Character actor, Action<ProcessedData> OnDamaged, string skillCutName) => actor.Appearance.Movement!._Process(OnDamaged, actor switch
    {
        { UltimateSkill.UltimateSkillAnim: not null } => new UltimateSkillAction(actor)._StartUltSkillAction(),
        { WeaponType: WeaponType.HorsePython } => BossUlt(actor.Appearance.Movement),
        _ => GeneralUlt(actor, actor.Appearance.Movement, skillCutName),
    });

    async Task CreateSkillCut(Character unit)
    {
        if (skillCutCamera?.Child("SkillCutCanvas") is not { } canvas) return;
        if (await AddressableTools.LoadAssetAsync<SceneObject>(unit.UltimateSkillCutKey, ReleaseMode.Default) is not { } template) return;
        unit.Appearance.UltimateSkillCut = template;
        if (skillCutDict.ContainsKey(template.Name)) return;
        var cut = skillCutDict[template.Name] = template.Copy(canvas);
        cut.ActiveSelf = false;

        var animator = cut.Get<Animator>()!;
        animator.Marked = static sound => AudioController.Instance?.PlaySE(sound).Forget();
        await Task.WhenAll(animator.Controller!.Clips[0].Marks.Select(static mark => AddressableTools.LoadAssetAsync<AudioClip>(mark.Name, ReleaseMode.Default)));
    }

    /// <summary>Stretches the background to the screen. People and letters keep their shape.</summary>
    static void AdjustSkillCutInstanceBgResolution(SceneObject cut)
    {
        var screen = new Vector3(cut.Parent!.Rect.Size / SystemTools.ReferenceSize, 1).DividedBy(size);
        cut.Child("mask")!.Transform.LocalScale = screen * 1.5f;
        foreach (var part in cut.Child("sprite")!.Transform.Children)
            if (!part.Name.Contains("character", StringComparison.OrdinalIgnoreCase) && !part.Name.Contains("word", StringComparison.OrdinalIgnoreCase)) part.LocalScale = screen;
    }

    IEnumerator GeneralUlt(Character actor, IMovement movement, string skillCutName)
    {
        var (body, action) = (actor.Appearance.SceneObject!, actor.Fight.Rules.roundAction.attackActions[0]);
        var oriLayer = body.Layer;
        yield return WaitForSkillAnimation(actor, "Exit");
        body.SetLayer(Layers.Number("Ignore Render"), withDescendants: true);
        try
        {
            Core.GetUI<ActionLineUI>()?.CloseTargetActionUI();
            Core.GetSystem<BattleCameraSystem>()!.StartUltSkillMovement(action.damageActions.Select(static hit => hit.underer!).Append(actor));
            if (skillCutDict.GetValueOrDefault(skillCutName) is { } cut) yield return PlaySkillCut(cut);
            foreach (var hit in action.damageActions)
                if (hit.underer!.Faction != actor.Faction)
                    hit.underer.Appearance.OnHurt(movement.Strokes.EffectOf(hit, false), movement.Strokes.SoundOf(hit), BodyParts.Hip, hit.isMiss, playAnimation: true, isFollow: false, hit.isCri, isCounter: false);
            movement.ShowDamageText(action);
            yield return Wait.Seconds(HitTime);
        }
        finally
        {
            body.OrNull()?.SetLayer(oriLayer, withDescendants: true);
        }
        if (!actor.IsDead) yield return WaitForSkillAnimation(actor, "Start");
    }

    static IEnumerator BossUlt(IMovement movement)
    {
        var isSeen = false;
        Core.GetSystem<BattleCameraSystem>()!.StartBossUseUltSkillMovement(() => isSeen = true);
        yield return Wait.Until(() => isSeen);
        yield return movement.AttackActing("UltWait01");
    }

    static IEnumerator WaitForSkillAnimation(Character actor, string state)
    {
        actor.model!.PlayAnimation(state);
        yield return Wait.Seconds(actor.Appearance.Movement!.GetAnimatorStateLength(state));
    }

    /// <summary>Shows a picture in place of the panels.</summary>
    IEnumerator PlaySkillCut(SceneObject cut)
    {
        var panels = Battle.Object.Child("UICamera");
        AudioController.Instance?.PlaySE(Battle.battleAudioConfig.UltCutInSE);
        cut.Transform.LocalScale = size;
        cut.Child("sprite")!.Get<Animation>()?.Enabled = ConfigTools.UserConfig is not { optionSetting.IsShakeEffect: false };
        try
        {
            panels?.ActiveSelf = false;
            skillCutCamera!.ActiveSelf = true;
            AdjustSkillCutInstanceBgResolution(cut);
            cut.ActiveSelf = true;
            yield return Wait.Seconds(cut.Get<Animator>()!.Controller!.Clips[0].Length);
        }
        finally
        {
            cut.OrNull()?.ActiveSelf = false;
            skillCutCamera.OrNull()?.ActiveSelf = false;
            panels.OrNull()?.ActiveSelf = true;
            AudioController.Instance?.StopSE();
        }
    }
}
