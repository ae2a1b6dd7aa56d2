/*
 * Loads the tables shipped with the game and checks that what their rows refer to exists: other
 * rows, sprites, sounds, enum names, arenas and rewards. LoadAll has to come first, since the
 * checks read the shared table instances that it fills. Each walks through a table and keeps the
 * field row up to date, and Check adds a fault under that row instead of throwing, so one run
 * reports many faults together. Rewards are mostly just collected on the way, and CheckRewards
 * looks them up at the end.
 */
using System.Reflection;
using Kelto.AssetMenu;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Kelto.Tests;

/// <summary>The tables that the game comes with. Each fault is told with the row that it is in.</summary>
public sealed partial class ContentTests : IDisposable
{
    readonly World world = new();
    readonly List<string> faults = [];
    /// <summary>
    /// Keeps the row beside each reward, because row has long moved on when CheckRewards looks the
    /// rewards up.
    /// </summary>
    readonly List<(string Row, SpoilType Type, int ID)> rewards = [];
    /// <summary>
    /// The subject of the next fault. Each sets it; code that checks something outside of Each has
    /// to set it itself, or its faults are put down to an earlier row.
    /// </summary>
    string row = "";

    public void Dispose() => world.Dispose();

    [Fact]
    public void EverythingThatARowNamesExists()
    {
        // CheckArena turns layer names into numbers and back, so the layers must be defined before
        // it runs.
        GameLayers.Define();
        Content.Open(Content.FindShippedFolder());
        LoadAll();

        CheckUnits();
        CheckSkills();
        CheckGrowth();
        CheckItems();
        CheckStages();
        CheckArenas();
        CheckStories();
        CheckShops();
        CheckQuests();
        CheckDormitory();
        CheckTexts();
        CheckRewards();

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Fact]
    public void TheSettingsOfTheContentAreThere()
    {
        Content.Open(Content.FindShippedFolder());
        world.Run(() => Task.WhenAll(ConfigTools.LoadGameConfig(), ConfigTools.LoadBattleRouteConfig()));
        Assert.Equal(new Vector2(4, 3), ConfigTools.GameConfig!.UIConfig.ScreenMinRatio);
        Assert.Equal(Color.Parse("#7fd6b5"), ConfigTools.BattleRouteConfig!.anotherConfig.An_InTintColor);
    }

    void LoadAll()
    {
        // Finds the tables by reflection, so a new one is loaded and checked for stray columns
        // without a change here. The pattern asks for a generic direct base, which leaves out
        // types without a base and classes derived from a finished table.
        var tables = typeof(StagePreset).Assembly.GetTypes()
            .Where(type => type is { IsAbstract: false, BaseType.IsGenericType: true } && IsTable(type)).Select(type => (Type: type, Table: Get(type, "Instance", null)!)).ToList();
        // The empty parameter list picks the overload without parameters. All tables begin to load
        // together, and the world runs until the last one is done.
        world.Run(() => Task.WhenAll(tables.Select(entry => (Task)entry.Type.GetMethod("InitializeAsync", [])!.Invoke(entry.Table, null)!)));
        world.Run(HelpDataPreset.Instance.InitializeAsync);
        // These two tables take their rows through InitializeFromServer, so the shipped files are
        // handed to them in place of an answer from the server.
        ShopPreset.InitializeFromServer(Read<ShopPreset>("Shop"));
        FurnitureShopPreset.InitializeFromServer(Read<FurnitureShopPreset>("FurnitureShop"));

        foreach (var (type, table) in tables)
        {
            // A table may name its file in FileName. Otherwise the type's name without its ending
            // is used: StagePreset gives Stage, and so Preset_Stage.json.
            var file = Get(type, "FileName", table) as string ?? type.Name[..^"Preset".Length];
            // A table without a file of its own has no columns to compare.
            if (!Assets.Has<string>($"Preset_{file}.json")) continue;
            CheckColumns(type, file);
        }
    }

    /// <summary>
    /// Climbs the whole chain of bases, because a table may have another generic class between
    /// itself and Preset&lt;&gt;, as the skills have SkillPreset&lt;&gt;. Open definitions are
    /// compared, since the closed type differs from table to table.
    /// </summary>
    static bool IsTable(Type type)
    {
        for (var level = type.BaseType; level is not null; level = level.BaseType)
            if (level.IsGenericType && level.GetGenericTypeDefinition() == typeof(Preset<>)) return true;
        return false;
    }

    /// <summary>
    /// Reads a static property when of is null. FlattenHierarchy is needed to find a static one
    /// such as Instance when it is declared in a base class. A property that doesn't exist ends in
    /// an exception, while one whose value is null gives null.
    /// </summary>
    static object? Get(Type type, string property, object? of)
        => type.GetProperty(property, BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static | BindingFlags.Instance | BindingFlags.FlattenHierarchy)!.GetValue(of);

    List<T> Read<T>(string table) => JsonConvert.DeserializeObject<List<T>>(ReadText(table))!;

    /// <summary>
    /// Fills in the relative dates with the present time before anyone parses the text, so the shop
    /// rows and the column check both work on finished dates.
    /// </summary>
    string ReadText(string table)
    {
        var text = "";
        world.Run(async () => text = (await Assets.Load<string>($"Preset_{table}.json"))!);
        return RelativeDates.Fill(text, DateTime.Now);
    }

    /// <summary>A misspelt column would be skipped in silence, and of two rows with one key the first would be lost.</summary>
    void CheckColumns(Type type, string file)
    {
        HashSet<int> keys = [];
        foreach (var fields in JArray.Parse(ReadText(file)).Cast<JObject>())
        {
            // Set by hand, because this loop goes through the raw JSON and not through Each.
            row = $"{file} {fields["ID"]}";
            // Add gives false for a key that is already there: of the IDs 7, 8 and 7, the third is
            // reported. A row without an ID ends the test with an exception.
            Check(keys.Add((int)fields["ID"]!), "comes twice");
            // The search respects case, so a column Name isn't accepted for a member name. Members
            // that aren't public don't count either.
            foreach (var (column, _) in fields)
                Check(type.GetMember(column, BindingFlags.Public | BindingFlags.Instance).Length > 0, $"has a column {column} that no one reads");
        }
    }

    void CheckUnits()
    {
        Each(SabrelPreset.Instance, unit =>
        {
            Names(unit.name);
            Sprites(unit.cg, unit.battle_SImage, unit.battle_BImage, unit.SpaIcon, unit.armoryIcon, unit.formationIcon, unit.formationCutInIcon, unit.smallIcon, unit.skin_BImage, unit.skin_SImage);
            Rows(ActiveSkillPreset.Instance, unit.normalAttack, unit.weaponSkill, unit.ultimateSkill);
            Rows(PassiveSkillPreset.Instance, unit.passiveSkill);
            Rows(UtilityPreset.Instance, [.. unit.friendFormationUtilityIDs, .. unit.enemyFormationUtilityIDs]);
            Rows(SubtypePreset.Instance, [.. unit.favoriteGifts, .. unit.dislikedGifts]);
            // One number serves as the key in two tables, so a soul stone needs both an item and a
            // row of its own. CheckGrowth asks for the item from the other side.
            Rows(ItemsPreset.Instance, unit.SoulStone);
            Rows(SoulStonePreset.Instance, unit.SoulStone);
            Rows(DismantlingPreset.Instance, unit.dismantling);
            Rows(StrengthenPreset.Instance, unit.strengthen);
            Rows(ExpTypePreset.Instance, unit.expType);
            Rows(RepairMaterialPreset.Instance, unit.repairMaterialType);
            Rows(AIStateGroupPreset.Instance, unit.aiStateGroup);
            // Tied by a shared ID and not by a column: a new unit needs a row with its own ID here
            // as well.
            Rows(IllustrationSabrelPreset.Instance, unit.ID);
            One<CharacterType>(unit.characterType);
            One<FiveElements>(unit.fiveElements);
            One<WeaponType>(unit.weaponType);
            One<Personality>(unit.personality);
            // Reforms point to their unit through SBID, so a unit can't name them and has to be
            // searched for among them.
            Check(ReformPreset.Instance.GetReformPresetsBySBPresetID(unit.ID).Count > 0, "has no reforms");
            // Only these three scenes are required of a unit. Lines for other scenes may be
            // missing without a fault.
            foreach (var scene in (TalkLineScene[])[TalkLineScene.Main, TalkLineScene.Get, TalkLineScene.Battle])
                Check(Array.Exists(TalkLinePreset.Instance.Datas, line => line.characterPresetID == unit.ID && line.scene == scene), $"says nothing at {scene}");
        });
        Each(EnemyPreset.Instance, foe =>
        {
            Names(foe.name);
            Sprites(foe.cg, foe.battle_SImage, foe.battle_BImage);
            Rows(ActiveSkillPreset.Instance, foe.normalAttack, foe.weaponSkill, foe.ultimateSkill);
            Rows(PassiveSkillPreset.Instance, foe.passiveSkill);
            Rows(AIStateGroupPreset.Instance, foe.aiStateGroup);
            One<CharacterType>(foe.characterType);
            One<FiveElements>(foe.fiveElements);
            One<WeaponType>(foe.weaponType);
            One<EnemyLevelType>(foe.enemyLevel);
        });
        Each(SkinPreset.Instance, skin =>
        {
            Rows(SabrelPreset.Instance, skin.belongsTo);
            Sprites(skin.cg, skin.battle_SImage, skin.battle_BImage, skin.armoryIcon, skin.smallIcon, skin.formationIcon, skin.formationCutInIcon, skin.skin_BImage, skin.skin_SImage);
        });
        Each(WeaponTypePreset.Instance, type => Sprites(type.icon, type.shadowIcon, type.smallIcon, type.smallShadowIcon));
        Each(IllustrationEnemyPreset.Instance, story => Rows(EnemyPreset.Instance, story.ID));
        Each(TalkLinePreset.Instance, line =>
        {
            Rows(SabrelPreset.Instance, line.characterPresetID);
            Names(line.generallines);
            Sounds(line.voice);
            // Line and voice belong together by position. A line without sound therefore needs an
            // empty entry in voice, which Sounds lets pass, and not a shorter array.
            Check(line.generallines.Length == line.voice.Length, "has not a voice for each line");
        });
    }

    void CheckSkills()
    {
        Each(ActiveSkillPreset.Instance, skill =>
        {
            CheckSkill(skill);
            One<ActiveSkillType>(skill.type);
            // Lines up the eight numbered slots as tuples, so that each goes through the same
            // checks. A slot added to the preset has to be added here too.
            foreach (var (target, chance, effects) in ((string, string, int[])[])
                [
                    (skill.utilityTarget_1_1, skill.utilityChance_1_1, skill.utilityIDs_1_1), (skill.utilityTarget_1_2, skill.utilityChance_1_2, skill.utilityIDs_1_2),
                    (skill.utilityTarget_1_3, skill.utilityChance_1_3, skill.utilityIDs_1_3), (skill.utilityTarget_1_4, skill.utilityChance_1_4, skill.utilityIDs_1_4),
                    (skill.utilityTarget_2_1, skill.utilityChance_2_1, skill.utilityIDs_2_1), (skill.utilityTarget_2_2, skill.utilityChance_2_2, skill.utilityIDs_2_2),
                    (skill.utilityTarget_2_3, skill.utilityChance_2_3, skill.utilityIDs_2_3), (skill.utilityTarget_2_4, skill.utilityChance_2_4, skill.utilityIDs_2_4),
                ])
            {
                Rows(UtilityPreset.Instance, effects);
                // A slot without effects is unused, and its target and chance may stay empty. One
                // with effects needs a valid target and a chance that isn't blank.
                if (effects.Length == 0) continue;
                One<TargetType>(target);
                Names(chance);
            }
        });
        Each(PassiveSkillPreset.Instance, skill =>
        {
            CheckSkill(skill);
            Rows(UtilityPreset.Instance, skill.utilityIDs);
        });
        Each(CheerUpSkillPreset.Instance, skill =>
        {
            Sprites(skill.icon);
            Sounds(skill.SEName);
            Rows(UtilityPreset.Instance, skill.utilityIDs);
            One<FactionLimitation>(skill.targetFaction);
        });
        Each(UtilityPreset.Instance, effect =>
        {
            Sprites(effect.icon);
            Sounds(effect.startSound, effect.endSound);
            Rows(ConditionPreset.Instance, Numbers(effect.conditions));
            Rows(UtilityPreset.Instance, [.. Numbers(effect.transferUtilityIDs_1), .. Numbers(effect.transferUtilityIDs_2)]);
            // Only for this command are the arguments read as enemies, and only the first number
            // of each: "12,3" looks up enemy 12. An empty argument gives 0, which Rows takes as
            // none.
            if (effect.utilityCommand == nameof(UtilityCommand.SUMMON_ENEMY))
                Rows(EnemyPreset.Instance, new[] { effect.arg_1, effect.arg_2, effect.arg_3, effect.arg_4 }.Select(summoned => Numbers(summoned).FirstOrDefault()));
            // The command is required. The properties checked with Maybe below may be empty, but a
            // name that is given must exist.
            One<UtilityCommand>(effect.utilityCommand);
            Maybe<UtilityType>(effect.type);
            Maybe<UtilityState>(effect.state);
            Maybe<UtilityLimitation>(effect.limitation);
            Maybe<BuffUpdateTiming>(effect.updateTiming);
            Maybe<UtilityActiveTiming>(effect.activeTiming);
            Maybe<UtilityActiveTiming>(effect.transferTiming_1);
            Maybe<UtilityRange>(effect.transferRange_1);
            Maybe<TargetType>(effect.transferRangeTarget_1);
            // Several flags may stand in one text. An empty text splits into one empty part, which
            // Maybe accepts. Parts aren't trimmed, so a space after a comma makes the name
            // unknown.
            foreach (var flag in effect.flag.Split(',', '&', ';')) Maybe<UtilityFlag>(flag);
        });
        Each(ConditionPreset.Instance, condition =>
        {
            One<ConditionCommand>(condition.command);
            One<ConditionTarget>(condition.target);
        });
        Each(UtilityCommandDisplayPreset.Instance, display =>
        {
            Sprites([.. display.upIcons, .. display.downIcons, .. display.statusIcons]);
            // Icons, texts and colours are matched by position in each of the three groups, so
            // their lengths must agree: three upIcons need three upTexts and three upTextColors.
            Check(display.upIcons.Length == display.upTexts.Length && display.upIcons.Length == display.upTextColors.Length
                && display.downIcons.Length == display.downTexts.Length && display.downIcons.Length == display.downTextColors.Length
                && display.statusIcons.Length == display.statusTexts.Length && display.statusIcons.Length == display.statusTextColors.Length, "has not a text and a colour for each icon");
        });
        Each(FormationPreset.Instance, formation => Sprites(formation.icon, formation.cutIn, formation.prediction));
    }

    /// <summary>
    /// Holds what active and passive skills have in common. The tip is built both with and without
    /// a colour, and neither may come out blank.
    /// </summary>
    void CheckSkill<T>(SkillPreset<T> skill) where T : SkillPreset<T>, new()
    {
        Names(skill.name, skill.TipAfterArgumentsReplaced(), skill.TipAfterArgumentsReplaced("red"));
        // Only the part after the last slash counts here: a/b/c is looked up as c. Passing the
        // whole path on would make Sprites look for a_b_c.
        Sprites(skill.icon.Split('/')[^1]);
        Rows(SkillLevelUpRequirementPreset.Instance, skill.levelUpRequirementID);
        // Rows accepts a requirement of 0 as none, so a skill that can rise needs this extra check
        // to be sure of a cost.
        Check(skill.levelUp == 0 || skill.levelUpRequirementID != 0, "can rise for nothing");
    }

    void CheckGrowth()
    {
        Each(SkillLevelUpRequirementPreset.Instance, cost => Materials(cost.material, cost.quantity));
        Each(ReformPreset.Instance, reform =>
        {
            Rows(SabrelPreset.Instance, reform.SBID);
            Materials(reform.material, reform.quantity);
            Rows(ReformContentsPreset.Instance, reform.contents);
        });
        Each(ReformContentsPreset.Instance, option =>
        {
            Names(option.name, option.tip);
            Sprites(option.icon);
            // Both point back into the same table: the option that must come first and the one
            // that is excluded.
            Rows(ReformContentsPreset.Instance, option.preReformID, option.excluReformID);
            Rows(PassiveSkillPreset.Instance, option.pas);
            Rows(ActiveSkillPreset.Instance, option.act);
        });
        Each(SoulStonePreset.Instance, stone =>
        {
            Rows(ItemsPreset.Instance, stone.ID);
            Rows(ReformContentsPreset.Instance, stone.skillId, stone.gSkillId);
        });
        Each(ExpTypePreset.Instance, curve =>
        {
            Sprites(curve.Icon);
            // The levels are found by ExpType, while units name a curve by its ID, so both have to
            // be right.
            Check(ExpPreset.Instance.ExpTypeData[curve.ExpType].Count > 0, "has no levels");
        });
    }

    void CheckItems()
    {
        Each(ItemsPreset.Instance, item =>
        {
            Names(item.name, item.tip);
            Sprites(item.icon);
            // What the numbers of an item refer to depends on its type. For types not listed here,
            // subType and correspondingID aren't looked at.
            if (item.type == SpoilType.Present) Rows(SubtypePreset.Instance, item.subType);
            if (item.type == SpoilType.Skin) Rows(SkinPreset.Instance, item.correspondingID);
            if (item.type == SpoilType.GiftPackage) Check(GiftPackagePreset.Instance.GetPool(item.correspondingID) is not null, $"holds an unknown package {item.correspondingID}");
        });
        Each(GiftPackagePreset.Instance, content => Reward(content.itemType, content.correspondingID));
        Each(CurrencyPreset.Instance, currency => Sprites(currency.icon));
        Each(AccessoryPreset.Instance, accessory =>
        {
            Names(accessory.name, accessory.tip);
            Sprites(accessory.icon);
            Rows(UtilityPreset.Instance, accessory.buff, accessory.buff_3, accessory.buff_6, accessory.buff_9);
            Rows(UtilityPreset.Instance, accessory.pairbuff, accessory.pairbuff_3, accessory.pairbuff_6, accessory.pairbuff_9);
            Rows(SabrelPreset.Instance, accessory.pairCharacterID);
            // The rarity doubles as the key of the table of experience, so a new rarity needs a
            // row there.
            Rows(AccessoryExpToLvPreset.Instance, accessory.rarity);
        });
        Each(ItemTipsPreset.Instance, tip =>
        {
            Rows(ItemsPreset.Instance, tip.ID);
            Rows(StagePreset.Instance, tip.stageID1, tip.stageID2, tip.stageID3, tip.stageID4, tip.stageID5);
        });
    }

    void CheckStages()
    {
        Each(StagePreset.Instance, stage =>
        {
            Names(stage.name);
            Sprites(stage.iconPath);
            Rows(MapPreset.Instance, stage.mapID);
            Rows(StagePreset.Instance, stage.conditionID);
            Rows(StageAchievementPreset.Instance, stage.achievements);
            Rows(BattlefieldPreset.Instance, stage.BattlefieldID);
            Rows(DropsBonusPreset.Instance, Numbers(stage.DropsBonusID));
            Rows(PlotPreset.Instance, [stage.plotMainID, .. stage.plotBranchID, .. stage.plotCharacterID, .. stage.plotCooperationID]);
            // DropsID names a group of rows through dropsTableID and not a single row by its ID,
            // so Rows can't be used. 0 means that nothing drops.
            Check(stage.DropsID == 0 || Array.Exists(DropsPreset.Instance.Datas, drop => drop.dropsTableID == stage.DropsID), $"drops from an unknown table {stage.DropsID}");
            // A story stage is played through its main plot, and any other type through at least
            // one battlefield. Rows alone would miss both faults, since 0 and an empty array pass
            // there.
            Check(stage.type == StageType.Story ? stage.plotMainID != 0 : stage.BattlefieldID.Length > 0, "has nothing to play");
        });
        Each(BattlefieldPreset.Instance, wave =>
        {
            Rows(EnemyPreset.Instance, wave.enemyPresetID);
            // Foe, level and strategy are matched by position: four foes need four levels and four
            // strategies.
            Check(wave.enemyPresetID.Length == wave.enemyLevel.Length && wave.enemyPresetID.Length == wave.enemyAiStrategy.Length, "has not a level and a strategy for each foe");
            Sounds(wave.BackgroundMusic);
            foreach (var strategy in wave.enemyAiStrategy) One<AiStrategy>(strategy);
            Talks(wave.beforeBattleTalkID, wave.afterBattleTalkID);
        });
        Each(MapPreset.Instance, map =>
        {
            Sprites(map.MapBtnBg, map.StageBtnBg);
            Rows(MapPreset.Instance, map.ConditionMapID);
            // Stages point to their map, so a map that no stage names would open empty.
            Check(StagePreset.Instance.GetMapPool(map.ID) is not null, "has no stages");
        });
        Each(DropsPreset.Instance, drop => Reward(drop.dropsType, drop.itemID));
        Each(DropsBonusPreset.Instance, bonus => Rows(SabrelPreset.Instance, bonus.BonusCharacterID));
        Each(StageAchievementPreset.Instance, goal =>
        {
            Rows(EnemyPreset.Instance, goal.enemyPresetIDs);
            Rows(SabrelPreset.Instance, goal.sbPresetIDs);
        });
        Each(EventBannerPreset.Instance, banner =>
        {
            Rows(MapPreset.Instance, banner.MapID);
            Sprites(banner.BannerImage);
            // What is limited in time has to be open on the day of the test. The same is asked of
            // passes, purchase rewards and draws.
            Check(banner.IsOpen(), "is over");
        });
        Each(ErrandPreset.Instance, errand =>
        {
            Rows(ErrandRegionPreset.Instance, errand.RegionID);
            Rows(StagePreset.Instance, errand.Requirement);
        });
        Each(AIStateGroupPreset.Instance, group => Rows(AIStatePreset.Instance, group.aiStateID));
    }

    void CheckArenas()
    {
        new SceneObject("Lights").Add<BattleMapSetting>();
        // Loads each arena once, however many waves use it, and checks it against the largest of
        // them: waves of 3, 5 and 4 foes ask for 5 places.
        foreach (var waves in BattlefieldPreset.Instance.Datas.GroupBy(wave => wave.prefabPath))
        {
            // Arenas aren't rows of a table, so their path stands in the faults instead.
            row = waves.Key;
            CompletedBSAssetMenu? arena = null;
            world.Run(async () => arena = await Assets.Load<CompletedBSAssetMenu>(waves.Key + ".asset"));
            Check(arena is not null, "is no arena");
            // A missing arena is already noted, and there is nothing further to examine.
            if (arena is not null) CheckArena(arena, waves.Max(wave => wave.enemyPresetID.Length));
        }
    }

    /// <summary>
    /// Builds the arena and its starting places in the scene, measures them and releases both
    /// again. The number of foes is that of the largest wave fought there.
    /// </summary>
    void CheckArena(CompletedBSAssetMenu arena, int foes)
    {
        var place = arena.CreateBackgroundAssets();
        var ground = BaseBSAssetMenu.FindGroundObjectsRoot(place.Child(arena.baseAssetMenu.Name)!)!.Transform.Children.FirstOrDefault(piece => piece.Object.Layer == Layers.Number("Ground"));
        // A missing ground, a missing collider and a wrong height end in the same fault, because
        // null == 0 is false.
        Check(ground?.Object.Get<BattleCollider>()?.GetHeight() == 0, "has no ground at height 0");
        Check(arena.CreateCameraData() is not null, "has no camera data");

        var heights = CompletedBSAssetMenu.FindHDOsRoot(place)!.GetAllBelow<BattleCollider>();
        // The last character of the layer's name is its level, so a layer whose name ends in 2
        // asks for a height of 2. Layers for such pieces must therefore end in a digit.
        foreach (var height in heights) Check(height.GetHeight() == Layers.Name(height.Layer)[^1] - '0', $"has a {height.Name} that is not as high as its level");

        var characters = arena.CreateCharactersPositions();
        // Five places are asked for on the player's side in every arena. These checks have to come
        // before the releases below, as they read the objects in the scene.
        CheckPlaces("Sabrels", 5);
        CheckPlaces("Enemys", foes);
        arena.ReleaseBackgroundAssets();
        arena.ReleaseCharactersPositions();

        void CheckPlaces(string side, int count)
        {
            var places = characters.Child(side)!.Transform.Children;
            Check(places.Count >= count, $"has {places.Count} places for {count} {side}");
            foreach (var start in places)
            {
                // The half unit is the radius of a character, who has to fit in as a whole: with a
                // battlefield radius of 10, a place 9.5 from the centre passes and one at 9.6
                // doesn't.
                Check(start.Position.Length() + 0.5f <= arena.baseAssetMenu.battleFieldRadius, $"has {start.Name} outside of the battlefield");
                // Uses the same radius, so a place that merely touches on a raised piece with its
                // edge is reported as well.
                Check(!heights.Exists(height => height.IntersectCollider(new Circle(start.Position, 0.5f))), $"has {start.Name} inside of something");
            }
        }
    }

    void CheckStories()
    {
        Each(PlotPreset.Instance, plot =>
        {
            Names(plot.plotName);
            Sprites(plot.plotIcon);
            Talks(plot.plotChild);
            Rows(StagePreset.Instance, plot.clearedStageID, plot.openStageID);
            Rows(SabrelPreset.Instance, [.. plot.plotSB, .. plot.illustrationSB]);
            Rows(PlotPreset.Instance, plot.clearedPlotID);
        });
        Each(TalkParagraphsPreset.Instance, talk =>
        {
            // A paragraph and its content share one ID, so each paragraph needs a row with the
            // same key in the other table.
            Rows(TalkContentPreset.Instance, talk.ID);
            Sprites(talk.actor_A_CG, talk.actor_B_CG, talk.actor_C_CG, talk.background);
            Sounds(talk.bgm, talk.voice);
        });
        Each(TalkContentPreset.Instance, line =>
        {
            Names(line.Content);
            Sprites(line.actorCg);
        });
        Each(TutorialInfoPreset.Instance, tutorial =>
        {
            Names(tutorial.Contents);
            // Leads on to the next step of the tutorial; 0 ends the chain.
            Rows(TutorialInfoPreset.Instance, tutorial.Next);
        });
    }

    void CheckShops()
    {
        Each(ShopTypePreset.Instance, shop =>
        {
            Sprites(shop.icon, shop.shop_bn);
            foreach (var shown in shop.ShopResourceDataList) Reward(shown.spoilType, shown.contentId);
        });
        // Passed as a method, because the draws below check the articles of their exchanges in the
        // same way.
        Each(ShopPreset.Instance, CheckArticle);
        Each(FurnitureShopPreset.Instance, article => Rows(FurniturePreset.Instance, article.contentID));
        Each(IAPProductPreset.Instance, product => Rows(ShopPreset.Instance, product.shopPresetID));
        Each(SubscriptionPreset.Instance, subscription =>
        {
            Sprites(subscription.mainImage);
            Rows(ItemsPreset.Instance, subscription.dailyItemID);
            Rows(StagePreset.Instance, Numbers(subscription.extraStage));
        });
        Each(PurchaseRewardPreset.Instance, reward =>
        {
            Rows(PurchaseRewardStepPreset.Instance, reward.purchaseRewardStepID);
            // The type is plain text in this table. A name that SpoilType lacks throws here and
            // ends the test, unlike the faults that are merely noted.
            Reward(Enum.Parse<SpoilType>(reward.itemType), reward.correspondingID);
        });
        Each(PurchaseRewardStepPreset.Instance, step =>
        {
            Rows(PurchaseRewardTypePreset.Instance, step.purchaseRewardTypeID);
            Sprites(step.image);
        });
        Each(PurchaseRewardTypePreset.Instance, type => Check(type.IsOpen(), "is over"));
        Each(ForgingTypePreset.Instance, draw =>
        {
            Sprites(draw.bannerImage, draw.banner, draw.backgroundImage, draw.eventImage);
            Texts(draw.proportitionInfoFileName);
            Rows(ItemsPreset.Instance, draw.ticketID);
            Rows(SabrelPreset.Instance, draw.highlight);
            Check(draw.IsOpen(), "is over");
            // The articles are part of the draw's row, so their faults are told under the draw and
            // not under ShopPreset.
            foreach (var article in draw.gachaexchanges) CheckArticle(article);
        });
        Each(SeikoTypePreset.Instance, draw =>
        {
            Sprites(draw.bannerImage, draw.banner, draw.backgroundImage, draw.eventImage);
            Texts(draw.proportitionInfoFileName);
            Rows(ItemsPreset.Instance, draw.ticketID);
            Check(draw.IsOpen(), "is over");
            foreach (var article in draw.gachaexchanges) CheckArticle(article);
        });
    }

    /// <summary>
    /// Works for rows of the shop and for articles inside a draw, and leaves row as the caller has
    /// set it.
    /// </summary>
    void CheckArticle(ShopPreset article)
    {
        Reward(article.form, article.contentID);
        Rows(SabrelPreset.Instance, article.needCharacterID);
        Rows(ShopPreset.Instance, article.preGoodsID);
        Check(article.PriceDataList.Count > 0, "has no price");
        // A price is looked up like a reward, since it is paid in something that has to be shown.
        // Prices in GachaPoint are left out of this.
        foreach (var price in article.PriceDataList.Where(price => price.spoilType != SpoilType.GachaPoint)) Reward(price.spoilType, price.contentId);
    }

    void CheckQuests()
    {
        Each(QuestPreset.Instance, quest =>
        {
            Names(quest.name, quest.tip);
            Rows(QuestTabPreset.Instance, quest.questTab);
            // The parameter holds quests only for this way of unlocking, and the one below holds
            // stages only for Stage_Stage. For other types the numbers aren't looked at.
            if (quest.unlockType == QuestUnlockType.QuestCompleted) Rows(QuestPreset.Instance, Numbers(quest.unlockPara));
            if (quest.questCompleteType == QuestCompleteType.Stage_Stage) Rows(StagePreset.Instance, Numbers(quest.completePara));
            // The parameters are texts here, so one that isn't a number throws and ends the test.
            // Each must be a single number, not a list.
            Rewards(quest.rewardType, [.. quest.rewardPara.Select(int.Parse)], quest.rewardQuantity);
        });
        Each(QuestActivityPreset.Instance, step => Rewards(step.rewardType, [.. step.rewardPara.Select(int.Parse)], step.rewardQuantity));
        Each(PassPreset.Instance, level =>
        {
            Rows(PassTypePreset.Instance, level.passId);
            Reward(level.bonusType, level.contentID);
            Rewards(level.extraBonusType, level.extraContentID, level.extraQuantity);
        });
        Each(PassTypePreset.Instance, pass =>
        {
            Sprites(pass.banner);
            Check(pass.IsOpen(), "is over");
        });
        Each(LoginBonusPreset.Instance, bonus => Reward(bonus.bonusType, bonus.contentID));
        // Comparing a missing month's null with 31 gives false, so it is reported like one that is
        // too short. 31 days are asked for in any month, even in February.
        Check(LoginBonusPreset.Instance.GetMonthLoginBonusPreset(DateTime.Now.Year, DateTime.Now.Month)?.Count >= 31, "has too few days for this month");
    }

    void CheckDormitory()
    {
        Each(FurniturePreset.Instance, furniture =>
        {
            Names(furniture.name, furniture.instruction);
            Sprites(furniture.icon);
            Rows(FurnitureThemePreset.Instance, furniture.theme);
            CheckModel(furniture);
        });
        // The icon is only the stem of two names: room needs room_01 and room_02. An empty icon is
        // a fault here, as _01 isn't an empty key.
        Each(FurnitureThemePreset.Instance, theme => Sprites(theme.icon + "_01", theme.icon + "_02"));
    }

    void CheckTexts()
    {
        // The keys come from an enum and not from rows, so the subject is set by hand.
        row = nameof(SystemText);
        // Goes from the enum to the table: a SystemText added to the code without a text is found,
        // and an empty text counts as missing.
        foreach (var key in Enum.GetValues<SystemText>()) Check(SystemTextPreset.Instance.Find((int)key)?.text is { Length: > 0 }, $"has no text for {key}");
        Each(LoadTextPreset.Instance, slide => Sprites(slide.comicFileName));
        Each(HelpDataPreset.Instance, topic =>
        {
            Sprites(topic.icon);
            Check(HelpDataPreset.Instance.groupDict[topic.groupid].Count > 0, "has no pages");
        });
    }

    /// <summary>Whatever a reward or a price names can be shown with a name.</summary>
    void CheckRewards()
    {
        List<IconInfo> shown = [];
        // Asks for all of them in one call. The loop below matches answers to rewards by position,
        // so the list has to come back in the same order and length.
        world.Run(async () => shown = await PresetTools.GetCollectedInfoList(rewards.ConvertAll(reward => new IconInfoEntry { type = reward.Type, contentId = reward.ID })));
        foreach (var (reward, info) in rewards.Zip(shown))
        {
            row = reward.Row;
            // An empty name and the name error both stand for a reward that couldn't be found.
            Check(info.name is not ("" or "error"), $"gives {reward.Type} {reward.ID}, which nothing tells of");
        }
    }

    /// <summary>
    /// Sets row before each check, so that whatever the check notes, directly or through a helper,
    /// is told under the table and ID at hand.
    /// </summary>
    void Each<T>(Preset<T> table, Action<T> check) where T : Preset<T>, new()
    {
        foreach (var one in table.Datas)
        {
            row = $"{typeof(T).Name} {one.ID}";
            check(one);
        }
    }

    /// <summary>
    /// Goes on after a fault. Code that needs the thing it has just checked must therefore test for
    /// it again, as CheckArenas does.
    /// </summary>
    void Check(bool isRight, string fault)
    {
        if (!isRight) faults.Add($"{row} {fault}");
    }

    /// <summary>0 stands for none.</summary>
    void Rows<T>(Preset<T> table, params IEnumerable<int> ids) where T : Preset<T>, new()
    {
        foreach (var id in ids) Check(id == 0 || table.Find(id) is not null, $"names {typeof(T).Name} {id}");
    }

    /// <summary>
    /// An empty key stands for no picture. Slashes become underscores, as the assets are named:
    /// ui/icon is looked up as ui_icon.
    /// </summary>
    void Sprites(params IEnumerable<string> keys)
    {
        foreach (var key in keys) Check(key == "" || Assets.Has<Sprite>(key.Replace('/', '_')), $"shows {key}");
    }

    void Sounds(params IEnumerable<string> keys)
    {
        foreach (var key in keys) Check(key == "" || Assets.Has<AudioClip>(key), $"plays {key}");
    }

    /// <summary>
    /// Unlike Sprites and Sounds, this makes no exception for an empty key, so the file has to be
    /// named.
    /// </summary>
    void Texts(string key) => Check(Assets.Has<string>(key), $"tells {key}");

    /// <summary>
    /// Talks are named by plotNumber and not by the ID of a row, so the table is searched. 0 stands
    /// for none.
    /// </summary>
    void Talks(params IEnumerable<int> numbers)
    {
        foreach (var number in numbers) Check(number == 0 || Array.Exists(TalkParagraphsPreset.Instance.Datas, line => line.plotNumber == number), $"plays the talk {number}");
    }

    /// <summary>
    /// Text made of spaces alone counts as missing. One call notes at most one fault, however many
    /// of its texts are blank.
    /// </summary>
    void Names(params IEnumerable<string> texts) => Check(texts.All(text => text.Trim() != ""), "lacks a text");

    /// <summary>
    /// Compares with the names themselves, so case matters and a number written as text is refused,
    /// though Enum.Parse would accept it.
    /// </summary>
    void One<T>(string name) where T : struct, Enum => Check(Enum.GetNames<T>().Contains(name), $"has no {typeof(T).Name} by the name \"{name}\"");

    void Maybe<T>(string name) where T : struct, Enum
    {
        if (name != "") One<T>(name);
    }

    /// <summary>
    /// Items and quantities are matched by position. An item of 0 passes as none but still needs
    /// its quantity.
    /// </summary>
    void Materials(int[] items, int[] quantities)
    {
        Rows(ItemsPreset.Instance, items);
        Check(items.Length == quantities.Length, "has not a quantity for each material");
    }

    /// <summary>
    /// Subscriptions and passes have tables of their own and are looked up at once. The rest is
    /// kept with its row until CheckRewards, so calls made after that would go unchecked.
    /// </summary>
    void Reward(SpoilType type, int id)
    {
        if (type == SpoilType.Subscription) Rows(SubscriptionPreset.Instance, id);
        else if (type == SpoilType.Pass) Rows(PassTypePreset.Instance, id);
        else rewards.Add((row, type, id));
    }

    void Rewards(SpoilType[] types, int[] ids, int[] quantities)
    {
        Check(types.Length == ids.Length && types.Length == quantities.Length, "has rewards that lack something");
        // Zip stops at the shorter array, so with three types and two IDs only two rewards are
        // examined; the fault above tells of the difference.
        foreach (var (type, id) in types.Zip(ids)) Reward(type, id);
    }

    /// <summary>
    /// Reads lists such as "3,5;8" as 3, 5 and 8. Empty parts are dropped, so "" gives no numbers
    /// and "3,,5" gives two. Anything that isn't a number throws.
    /// </summary>
    static int[] Numbers(string text) => [.. text.Split((char[])[',', ';', '&'], StringSplitOptions.RemoveEmptyEntries).Select(int.Parse)];
}
