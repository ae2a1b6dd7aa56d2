using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// Plays ultimates: she gathers her strength, a picture opens over the battle, and then she strikes, and all whom it reaches feel it at once.
/// A boss has no picture; it is looked at, and strikes.
/// </summary>
public sealed class UltimateSkillCutInSystem : IGameSystem
{
    /// <summary>So long one sees the faces if the blow has met nobody, and then what it has done to all, before she comes back.</summary>
    const float FaceTime = 0.3f, HitTime = 0.4f;

    /// <summary>So long after its beginning a picture hides the field, and so long before its end one sees it again.</summary>
    const float OpeningTime = 0.17f, ClosingTime = 0.2f;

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

    /// <summary>Gets the pictures of those who have come, so that nothing is loaded while one is shown. Who shares a picture shares its copy. Most are never seen, so they wait packed.</summary>
    public Task InitCharacterSkillCut(IEnumerable<Character> units)
        => Task.WhenAll(units.Where(static unit => unit is { UltimateSkill: not null, Appearance.UltimateSkillCut: null }).Select(CreateSkillCut));

    /// <summary>The whole ultimate of somebody, until she stands there again.</summary>
    /// <param name="OnDamaged">Hears of each hit when it counts.</param>
    /// <param name="skillCutName">Of the template that is shown; nothing for none.</param>
    public IEnumerator _StartAction(Character actor, Action<ProcessedData> OnDamaged, string skillCutName) => actor.Appearance.Movement!._Process(OnDamaged, actor switch
    {
        { UltimateSkill.UltimateSkillAnim: not null } => new UltimateSkillAction(actor)._StartUltSkillAction(),
        { WeaponType: WeaponType.HorsePython } => ByNight(actor, night => BossUlt(actor, (Boss_HorsePython)actor.Appearance.Movement, night)),
        _ => GeneralUlt(actor, actor.Appearance.Movement, skillCutName),
    });

    async Task CreateSkillCut(Character unit)
    {
        if (skillCutCamera?.Child("SkillCutCanvas") is not { } canvas) return;
        if (await AddressableTools.LoadAssetAsync<SceneObject>(unit.UltimateSkillCutKey, ReleaseMode.Default, i_isPacked: true) is not { } template) return;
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
        yield return ByNight(actor, night => Blow(actor, movement, skillCutName, night));
        Core.GetSystem<BattleCameraSystem>()!.StartLeapHomeMovement(actor, actor.Fight.Rules.roundAction.attackActions[0].underer);
        yield return movement.LeapHome();
    }

    /// <summary>It is dark round an ultimate, however that ends.</summary>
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

    /// <summary>From gathering her strength until everybody has seen what it has done.</summary>
    IEnumerator Blow(Character actor, IMovement movement, string skillCutName, Nightfall? night)
    {
        var (eyes, action) = (Core.GetSystem<BattleCameraSystem>()!, actor.Fight.Rules.roundAction.attackActions[0]);
        var (footing, blow) = (movement.FindFooting(eyes.Ahead), 0f);
        Core.GetUI<ActionLineUI>()?.CloseTargetActionUI();
        using (var stage = new UltimateStage(actor))
        {
            eyes.StartUltimateMovement(actor);
            yield return movement.Gather();
            yield return Wait.Until(() => stage.IsReady);
            if (skillCutDict.GetValueOrDefault(skillCutName) is { } cut) yield return PlaySkillCut(cut, () => LookAtTarget(stage), () => Strike(stage));
            else
            {
                LookAtTarget(stage);
                Strike(stage);
            }
            yield return Wait.Seconds(blow - Clock.Time);
            night?.Flare(action.underer);
            for (var left = FaceTime; left > 0 && eyes.IsClose; left -= Clock.Delta) yield return null;
        }
        yield return Wait.Seconds(HitTime);

        // She is gone, and her target does not know where she will come from.
        void LookAtTarget(UltimateStage stage)
        {
            eyes.CutBack();
            stage.HideActor();
            eyes.CutToFaces(actor, footing, action.underer);
            eyes.StartUltSkillMovement(actor, footing, action.damageActions.Select(static hit => hit.underer!));
        }

        void Strike(UltimateStage stage)
        {
            stage.ShowActor();
            blow = Clock.Time + movement.BeginUltimate(footing);
        }
    }

    /// <summary>One looks up at it, and as it comes down one sees on whom its fire falls.</summary>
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
            // Those beside it would stand before its fire.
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

    /// <summary>Shows a picture, which a tap ends. As long as it hides the field, that is not drawn.</summary>
    /// <param name="opened">What happens behind it.</param>
    /// <param name="closing">What one sees as soon as it closes.</param>
    IEnumerator PlaySkillCut(SceneObject cut, Action opened, Action closing)
    {
        AudioController.Instance?.PlaySE(Battle.battleAudioConfig.UltCutInSE);
        cut.Transform.LocalScale = size;
        cut.Child("sprite")!.Get<Animation>()?.Enabled = ConfigTools.UserConfig is not { optionSetting.IsShakeEffect: false };
        var eyes = Core.GetSystem<BattleCameraSystem>()!;
        try
        {
            skillCutCamera!.ActiveSelf = true;
            AdjustSkillCutInstanceBgResolution(cut);
            cut.ActiveSelf = true;
            // It moves on in this frame already. Where frames are long, it would else have ended before the field is seen again, and leave the dark behind.
            var closed = Clock.Time - Clock.Delta + cut.Get<Animator>()!.Controller!.Clips[0].Length;
            yield return Wait.Seconds(OpeningTime);
            eyes.IsOpen = false;
            opened();
            var isTapped = false;
            while (closed - Clock.Time > ClosingTime && !isTapped)
            {
                isTapped = Input.WasPressed(Key.MouseLeft);
                yield return null;
            }
            if (isTapped) AudioController.Instance?.StopSE();
            eyes.IsOpen = true;
            closing();
            if (!isTapped) yield return Wait.Seconds(closed - Clock.Time);
        }
        finally
        {
            eyes.IsOpen = true;
            cut.OrNull()?.ActiveSelf = false;
            skillCutCamera.OrNull()?.ActiveSelf = false;
        }
    }
}
