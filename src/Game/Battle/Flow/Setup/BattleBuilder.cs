using Kelto.AssetMenu;
using Kelto.BattleScene;

namespace Kelto;

/// <summary>Builds a battle and each of its waves while the loading screen is visible: the arena, the units, the systems and the panels.</summary>
sealed class BattleBuilder(BattleManager battle)
{
    static BattlefieldPreset Row => BattlefieldPreset.Instance.DictID[GameManager.GetInstance()!.battleData.currentBattleID];

    Fight Fight => battle.Fight;

    /// <summary>Builds the battle with its first wave. Returns false if the arena could not be loaded.</summary>
    public async Task<bool> Build()
    {
        var row = Row;
        await Task.WhenAll(ConfigTools.LoadBattleRouteConfig(), BuildArena(row), LoadMusic(row), LoadSounds(), FormationBattleState.Load(), DefeatAnimation.Load(),
            CharacterModel.LoadFadingShader(), ObjectPooling.RegisterParticle("E_00015", 0),
            GameManager.GetInstance()!.UISystem.InitSprite()); // The result page needs these sprites. The first battle takes place before the main screen, which normally loads them.
        BattleManager.ThrowIfLeft();
        if (battle.battleSceneData?.GetAssetMenu() is not { } arena) return false;

        await AddSystems();
        BattleManager.ThrowIfLeft();
        LoadUI_FullScreen.ShowSetUpProgress(0.3f);
        await Lineup.Enter(Fight, row, arena);
        BattleManager.ThrowIfLeft();
        await new CharacterFactory().CreateModel(Fight.Characters.GetAllCharacter());
        BattleManager.ThrowIfLeft();
        await Core.AddSystem<DynamicBoneSystem>();
        LoadUI_FullScreen.ShowSetUpProgress(0.8f);
        await Core.AddSystem(new BattleTalkSystem(Fight));
        await Core.AddSystem(new PredictivePathRenderSystem(Fight));
        await AddPanels(battle.uiCanvasControl!);
        battle.battleOutline.Follow(Core.GetSystem<BattleCameraSystem>()!.MainCamera);
        LoadUI_FullScreen.ShowSetUpProgress(1);
        return true;
    }

    /// <summary>True if the next wave takes place in the same arena.</summary>
    public bool IsNextWaveInSameArena
        => BattlefieldPreset.Instance.Find(GameManager.GetInstance()!.battleData.GetFirstUnfinishedBattleWave()!.BattleID)?.prefabPath == Row.prefabPath;

    /// <summary>
    /// Replaces the defeated enemies with those of the next wave, changes the music, and loads another arena if necessary. In the same arena, the new enemies stay invisible until
    /// the battle shows how they appear.
    /// </summary>
    public async Task BuildNextWave()
    {
        var (isHere, data) = (IsNextWaveInSameArena, GameManager.GetInstance()!.battleData);
        foreach (var enemy in Fight.Characters.EnemyDictionary.Values) enemy.Appearance.ReleaseModel();
        Fight.Characters.ReleaseEnemies();
        data.currentBattleWave = data.GetFirstUnfinishedBattleWave();
        if (!isHere)
        {
            Fight.Terrain.Release();
            battle.battleSceneData!.ReleaseCharacterPositions();
            battle.battleSceneData.ReleaseBackgroundAssets();
            await BuildArena(Row);
            if (battle.battleSceneData is not { } scene) throw new ContentException($"There is no arena {Row.prefabPath}.");
            Core.GetSystem<BattleCameraSystem>()!.CreateCameraDataAndResetParameters(scene);
        }
        var arena = battle.battleSceneData!.GetAssetMenu()!;
        await Fight.Characters.CreateAllEnemy(Row, arena.Enemys);
        BattleManager.ThrowIfLeft();
        await new CharacterFactory().CreateModel(Fight.Characters.EnemyAliveList, isSeen: !isHere);
        Fight.PrepareNextWave(arena.Sabrels);
        Fight.Characters.SabrelAliveList.ForEach(static unit => unit.Appearance.States.Clear());
        await LoadMusic(Row);
        BattleManager.ThrowIfLeft();
        battle.PlayBattleBGM();
    }

    async Task BuildArena(BattlefieldPreset row)
    {
        var arena = await AddressableTools.LoadAssetAsync<CompletedBSAssetMenu>(row.prefabPath + ".asset");
        BattleManager.ThrowIfLeft();
        battle.battleSceneData = arena is null ? null : new BattleSceneData(arena);
        if (battle.battleSceneData is not { } scene) return;
        Fight.Radius = scene.BattleRadius;
        Fight.Terrain.InitBattleColliders(scene.GroundObject, scene.HDOsRoot);
    }

    async Task LoadMusic(BattlefieldPreset row)
        => battle.bgm = await AddressableTools.LoadAssetAsync<AudioClip>(row.BackgroundMusic);

    async Task LoadSounds()
        => battle.battleAudioConfig = await AddressableTools.LoadAssetAsync<BattleAudioConfig>("BattleAudioConfig.asset") ?? new BattleAudioConfig();

    async Task AddSystems()
    {
        await Core.AddSystem(Fight.Rules);
        await Core.AddSystem(Fight.Characters);
        await Core.AddSystem(Fight.Strategy);
        await Core.AddSystem(Fight.CounterAttacks);
        await Core.AddSystem(Fight.Acupoints);
        await Core.AddSystem(Fight.Overrides);
        await Core.AddSystem(Fight.Terrain);
        await Core.AddSystem<AISystem>();
        var statistics = (await Core.AddSystem<BattleStatisticsSystem>())!;
        Fight.Rules.UnitDied += unit => statistics.AddKill(unit.Faction == Faction.Monster ? 1 : 0);
        if (Fight.IsPVP) Fight.MatchServer = await Core.AddSystem(new PVPSystem(Fight));
        await Core.AddSystem<MobileManualInput>();
        await Core.AddSystem(new BattleCameraSystem(Fight));
        await Core.AddSystem(new ClickFallSystem(Fight));
        await Core.AddSystem(new UltimateSkillCutInSystem());
    }

    /// <summary>Adds the panels. Each panel uses the child of the canvas that has the name of its class.</summary>
    async Task AddPanels(SceneObject canvas)
    {
        await Core.AddUI<StartUI>(canvas);
        await Core.AddUI<ActionLineUI>(canvas);
        await Core.AddUI<FunctionUI>(canvas);
        await Core.AddUI<ElementsUI>(canvas);
        await Core.AddUI<BossUI>(canvas);
        await Core.AddUI<HpUI>(canvas);
        // The damage numbers have a canvas of their own, because they stay visible when a close-up hides all other panels.
        await Core.AddUI<DamageTextUI>(battle.uiCanvasTopControl!);
        await Core.AddUI<GetUtilityUI>(canvas);
        await Core.AddUI<FormationUI>(canvas);
        await Core.AddUI<ManualControlUI>(canvas);
        await Core.AddUI<ClickPointUI>(canvas);
        await Core.AddUI<BattleInfoUI>(canvas);
        await Core.AddUI<OptionUI>(canvas);
        await Core.AddUI<EndUI>(canvas);
        await Core.AddSystem(new ActionLineSystem(Fight));
    }
}
