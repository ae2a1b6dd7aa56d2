/*
 * Builds a battle from the preset row of the current wave and hands it to the battle's states.
 * InitSystem creates Fight, loads the arena, registers the systems, then adds fighters and panels,
 * and StartBattle enters TalkState. The order matters, because later steps look up what earlier
 * ones have registered. BuildNextWave keeps Fight and the player's units; it replaces the enemies,
 * and the arena only if its path differs. A missing arena leaves battleSceneData null, whereas a
 * missing model throws from Embody.
 */
using System.Collections;
using Kelto.AssetMenu;
using Kelto.BattleScene;
using Kelto.Networking;

namespace Kelto;

// How a battle is set up, while the screen is still covered.
public sealed partial class BattleManager
{
    /// <summary>How dark it is until the player's units come.</summary>
    public const float DuskBefore = 0.8f;

    /// <summary>
    /// Looked up anew at each read, so it changes as soon as Data.currentBattleWave does. It needs
    /// a current wave.
    /// </summary>
    static BattlefieldPreset Row => BattlefieldPreset.Instance.DictID[Data.currentBattleID];

    /// <summary>Sets up the battle that <see cref="GameManager.battleData"/> tells of, and begins it.</summary>
    public async Task InitSystem()
    {
        var game = GameManager.GetInstance()!;
        // Must exist before the loading below, because CreateBattleSceneData writes the arena's
        // radius and colliders into it.
        Fight = new Fight(Data.Seed) { EnterMode = game.EnterMode, Team = game.pvpBattleData.myTeamIndex };
        var row = Row;
        await Task.WhenAll(ConfigTools.LoadBattleRouteConfig(), CreateBattleSceneData(row.prefabPath), LoadMusic(row), LoadSounds(), ObjectPooling.RegisterParticle("E_00015", 0),
            game.UISystem.InitSprite()); // For the loot: the first battle comes before the main screen.
        if (battleSceneData is null) return;

        // Needs the loaded arena, because ClickFallSystem passes Fight.Radius to its materials in
        // Initialize. CreateFighters in turn needs these systems: Embody looks up
        // UltimateSkillCutInSystem.
        await AddSystems();
        LoadUI_FullScreen.ShowSetUp(0.3f);
        await CreateFighters(row);
        LoadUI_FullScreen.ShowSetUp(0.8f);
        await Core.AddSystem(new BattleTalkSystem(Fight));
        await Core.AddSystem(new PredictivePathRenderSystem(Fight));
        await AddPanels();
        LoadUI_FullScreen.ShowSetUp(1);
        game.SetCameraSetting();
        game.InitGameOverCallBack();
        // The record keeps the speed the player has chosen. ShowStory sets the scale to 1 and
        // afterwards restores it from this record.
        GameTime.CurrentTimeScaleRecord = game.UserConfig!.battleSpeed;
        GameTime.SetTimeScale(GameTime.CurrentTimeScaleRecord);
        StartBattle();
    }

    async Task CreateBattleSceneData(string prefabPath)
    {
        var arena = await AddressableTools.LoadAssetAsync<CompletedBSAssetMenu>(prefabPath + ".asset", ReleaseMode.Default);
        battleSceneData = arena is null ? null : new BattleSceneData(arena);
        if (battleSceneData is not { } scene)
        {
            Abandon();
            return;
        }
        // Fight holds its own measures of the arena, so these steps run again whenever a wave
        // changes the arena.
        Fight.Radius = scene.BattleRadius;
        Fight.Terrain.InitBattleColliders(scene.GroundObject, scene.HDOsRoot);
    }

    /// <summary>Waits for what the battle cannot go on without.</summary>
    public IEnumerator Need(Task work)
    {
        yield return Wait.Until(() => work.IsCompleted);
        // A task that succeeded or was cancelled has no Exception, and the routine ends here. A
        // failed one wraps its errors in an AggregateException, of which the first is logged. The
        // routine itself ends normally in both cases, so what follows it has to look at
        // battleSceneData.
        if (work.Exception is not { InnerException: { } fault }) yield break;
        Log.Error(fault);
        Abandon();
    }

    /// <summary>Without an arena, or with somebody who cannot be shown, there is no battle, and the player goes back.</summary>
    void Abandon()
    {
        // Null is the sign that there is no battle: InitSystem and BuildNextWave return on it, and
        // Enter shows no summons.
        battleSceneData = null;
        SystemUI.GetInstance()!.OpenDialog1Button(Tools.GetSystemText(SystemText.ErrorMessage), Tools.GetSystemText(SystemText.Error_RepairCondition), static () => UserNetwork.Relogin());
    }

    async Task LoadMusic(BattlefieldPreset row) => bgm = await AddressableTools.LoadAssetAsync<AudioClip>(row.BackgroundMusic, ReleaseMode.Default);

    /// <summary>
    /// If the asset is missing, an empty config takes its place. Its settings are null, but
    /// battleAudioConfig itself can be read without a check.
    /// </summary>
    async Task LoadSounds()
        => battleAudioConfig = await AddressableTools.LoadAssetAsync<BattleAudioConfig>("BattleAudioConfig.asset", ReleaseMode.Default) ?? new BattleAudioConfig();

    /// <summary>Lets the next foes come, and leads to another arena if they wait there.</summary>
    public async Task BuildNextWave()
    {
        // Read before the current wave changes, because Row follows that wave.
        var before = Row.prefabPath;
        foreach (var foe in Fight.Characters.EnemyDictionary.Values) foe.Appearance.ReleaseModel();
        Fight.Characters.ReleaseEnemies();
        // The wave just fought must already be marked as finished, or it would be chosen again.
        // With wave 1 finished and 2 and 3 open, this picks 2. With none open it is null, and
        // reading Row throws.
        Data.currentBattleWave = Data.GetFirstUnfinishedBattleWave();
        if (Row.prefabPath != before)
        {
            // The old arena is released while battleSceneData still refers to it, since
            // CreateBattleSceneData replaces that field.
            Fight.Terrain.Release();
            battleSceneData!.ReleaseCharacterPositions();
            battleSceneData.ReleaseBackgroundAssets();
            await CreateBattleSceneData(Row.prefabPath);
            if (battleSceneData is null) return;
            Core.GetSystem<BattleCameraSystem>()!.CreateCameraDataAndResetParameters(battleSceneData);
        }
        var arena = battleSceneData!.GetAssetMenu()!;
        await Fight.Characters.CreateAllEnemy(Row, arena.Enemys);
        await Embody(Fight.Characters.EnemyAliveList);
        Fight.Regroup(arena.Sabrels);
        Fight.Characters.SabrelAliveList.ForEach(static unit => unit.Appearance.States.Clear());
    }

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
        // Passes 1 when a Monster falls and 0 otherwise. In a match, Monster is the opponent's
        // side as seen by this player.
        Fight.Rules.Fallen += unit => statistics.AddKill(unit.Faction == Faction.Monster ? 1 : 0);
        // Registered in matches only, because OnClickStandBy takes its presence as the sign of a
        // match.
        if (Fight.IsPVP) Fight.Match = await Core.AddSystem(new PVPSystem(Fight));
        await Core.AddSystem<MobileManualInput>();
        await Core.AddSystem(new BattleCameraSystem(Fight));
        await Core.AddSystem(new ClickFallSystem(Fight));
        await Core.AddSystem(new UltimateSkillCutInSystem());
    }

    async Task CreateFighters(BattlefieldPreset row)
    {
        var arena = battleSceneData!.GetAssetMenu()!;
        if (Fight.IsPVP) await CreateMatch(arena);
        else
        {
            await (Fight.EnterMode == BattleEnterMode.OffLine ? CreateTrialTeam(arena) : CreateTeam(arena));
            await Fight.Characters.CreateAllEnemy(row, arena.Enemys);
        }
        await Embody(Fight.Characters.GetAllCharacter());
    }

    /// <summary>Both players see the first team on the left, and call everybody by the same number.</summary>
    async Task CreateMatch(CompletedBSAssetMenu arena)
    {
        var (match, user) = (GameManager.GetInstance()!.pvpBattleData, UserNetwork.GetInstance()!);
        var isFirst = match.myTeamIndex != PVPTeamIndex.Team2;
        await Enter([.. match.BattleTeamFriend.GetMembers().Select(user.SabrelNetwork.SabrelDict.GetValueOrDefault)], isFirst, Faction.Sabrel);
        await Enter(match.enemySabrelList, !isFirst, Faction.Monster);

        // Faction depends on who is looking, but place and number depend on the team. The second
        // team's unit in slot 1 stands on the right with number 1 + MAX_MEMBER_COUNT for both
        // players, though it is a Sabrel for one and a Monster for the other.
        async Task Enter(IReadOnlyList<Sabrel?> units, bool isLeft, Faction side)
        {
            var places = isLeft ? arena.Sabrels : arena.Enemys;
            for (var slot = 0; slot < Math.Min(units.Count, places.Count); slot++)
            {
                // An empty slot is skipped but still counted, so later units keep their place and
                // number.
                if (units[slot] is not { } record) continue;
                var asset = await new CharacterFactory().LoadCharacterCompleteAsset(Tools.GetCurrentSkinAssetMenuName(record.PresetID, record.Skin[0], isBattle: true));
                // The accessories are matched to the opponent's units by slot; a slot beyond the
                // end of that list gets the default value.
                var worn = side == Faction.Monster ? match.enemySBsAccessories.ElementAtOrDefault(slot) : null;
                var unit = new Character(Fight, record, isLeft ? slot : slot + Team.MAX_MEMBER_COUNT, asset, worn) { Faction = side };
                unit.AttributeSetting(record.HP, Character.HalfUnyong, default);
                unit.Enter(places[slot]);
                Fight.Characters.Add(unit);
            }
        }
    }

    Task CreateTeam(CompletedBSAssetMenu arena)
    {
        var user = UserNetwork.GetInstance()!;
        var team = user.TeamNetwork.CurrentTeam;
        // An empty list is treated like a missing one: both pass null.
        var unyongs = user.Player.ExploreUnyongs is { Count: > 0 } kept ? kept.ConvertAll(static value => (int)value) : null;
        return Fight.Characters.CreateAllSabrels([.. team.GetMembers().Select(user.SabrelNetwork.SabrelDict.GetValueOrDefault)], team.GetAiStrategies(), arena.Sabrels, unyongs);
    }

    Task CreateTrialTeam(CompletedBSAssetMenu arena)
    {
        var game = GameManager.GetInstance()!;
        // The records are built from preset IDs alone, without the user's data. A missing ID list
        // gives an empty team.
        var team = (game.OffLineSBPresetIDs ?? []).Select(id => new Sabrel
        {
            PresetID = id, Level = (byte)game.OffLineSBLevel, Hp = 100, WeaponSkillLevel = 1, PassiveSkillLevel = 1, UltimateSkillLevel = 1,
        });
        return Fight.Characters.CreateAllSabrels([.. team], [], arena.Sabrels);
    }

    /// <summary>Gives everybody who has come a model.</summary>
    /// <exception cref="ContentException">Somebody cannot be shown, so that the player could not fight her.</exception>
    async Task Embody(List<Character> units)
    {
        var factory = new CharacterFactory();
        // Units that already have a model are skipped; the others are loaded at the same time.
        await Task.WhenAll(units.Where(static unit => unit.model is null).Select(factory.Embody));
        // Throwing here stops InitSystem before StartBattle, and BuildNextWave before the units
        // regroup.
        if (units.Find(static unit => unit.model is null) is { } missing) throw new ContentException($"{missing.BattleIDAndName} has no model.");
        await Core.GetSystem<UltimateSkillCutInSystem>()!.InitCharacterSkillCut(units);
    }

    /// <summary>Each panel is the object of its name on the battle's canvas.</summary>
    async Task AddPanels()
    {
        var canvas = uiCanvasControl!;
        await Core.AddUI<StartUI>(canvas);
        await Core.AddUI<ActionLineUI>(canvas);
        await Core.AddUI<FunctionUI>(canvas);
        await Core.AddUI<ElementsUI>(canvas);
        await Core.AddUI<BossUI>(canvas);
        await Core.AddUI<HpUI>(canvas);
        await Core.AddUI<DamageTextUI>(canvas);
        await Core.AddUI<GetUtilityUI>(canvas);
        await Core.AddUI<FormationUI>(canvas);
        await Core.AddUI<ManualControlUI>(canvas);
        await Core.AddUI<ClickPointUI>(canvas);
        await Core.AddUI<BattleInfoUI>(canvas);
        await Core.AddUI<OptionUI>(canvas);
        await Core.AddUI<EndUI>(canvas);
        await Core.AddSystem(new ActionLineSystem(Fight));
        // Comes after the panels and ActionLineSystem, because it looks them up to attach the
        // button actions.
        BindButtons();
        battleOutline.Follow(Core.GetSystem<BattleCameraSystem>()!.MainCamera);
    }

    /// <summary>
    /// Needs StartUI from AddPanels. IsInitDone becomes true only after the change to the first
    /// state.
    /// </summary>
    void StartBattle()
    {
        Core.GetUI<StartUI>()!.FadeOut(0, DuskBefore, 0, null);
        ChangeState(new TalkState());
        IsInitDone = true;
    }
}
