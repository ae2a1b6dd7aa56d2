/*
 * Checks the player's way through the game: stages and their maps, the arenas in which battles
 * take place, and the stories between them. CheckStages and CheckStories compare tables with each
 * other, while CheckArenas loads each arena and CheckArena builds it to measure its ground,
 * obstacles and start positions. Loops that do not go through Each set the shared field row
 * themselves, so that a fault names the right stage or arena.
 */
using Kelto.AssetMenu;

namespace Kelto.Tests;

public sealed partial class ContentTests
{
    void CheckStages()
    {
        Each(StagePreset.Instance, stage => Check(stage.type != StageType.Story || stage.plotMainID != 0, "has neither a story nor a battle"));
        // Most battles end during the first part of a piece. If neighboring stages had the same one, players would hear little else.
        var battles = StagePreset.Instance.Datas.Where(static stage => stage.BattlefieldID.Length > 0).ToList();
        // Pairs each battle with the following one: A, B, C give (A, B) and (B, C). Stages without
        // a battle were removed before, so they do not separate neighbors.
        foreach (var (stage, next) in battles.Zip(battles.Skip(1)))
        {
            row = $"Stage {next.ID}";
            // Neighbors on different maps may share their music.
            Check(stage.mapID != next.mapID || GetMusic(stage) != GetMusic(next), "begins with the same music as the stage before it");
        }
        // A victory defeats all enemies.
        Each(StageAchievementPreset.Instance, goal => Check(
            goal.achievementType is not (StageAchievementType.EnemyKills or StageAchievementType.BossKills or StageAchievementType.EnemyPresetID), "is reached by every victory"));
        Each(MapPreset.Instance, map =>
        {
            // The table names one picture, and the others are found by replacing a part of that
            // name: "x_field" becomes "x_wide".
            Sprites(map.StageBtnBg.Replace("_field", "_wide"));
            // Compares the part of the chapter name after the last hyphen, or the whole name if it
            // has none. Maps without such a chapter need no strip.
            if (Array.Exists(PlotPreset.Instance.Datas, plot => plot.chapterName.Split('-')[^1] == map.name))
                Sprites(map.MapBtnBg.Replace("region", "strip"));
            Check(StagePreset.Instance.GetMapPool(map.ID) is not null, "has no stages");
        });
        Each(DropsPreset.Instance, drop => Reward(drop.dropsType, drop.itemID));
        Each(EventBannerPreset.Instance, banner => Check(banner.IsOpen(), "is over"));
    }

    /// <summary>
    /// Looks at the first battlefield only, as the music at the beginning is what matters. The
    /// stage must have one, or the index fails.
    /// </summary>
    static string GetMusic(StagePreset stage) => BattlefieldPreset.Instance.DictID[stage.BattlefieldID[0]].BackgroundMusic;

    void CheckArenas()
    {
        new SceneObject("Lights").Add<BattleMapSetting>();
        // Waves in the same arena are checked together, with the largest one as the measure: waves
        // of 3, 5 and 4 enemies need 5 start positions.
        foreach (var waves in BattlefieldPreset.Instance.Datas.GroupBy(wave => wave.prefabPath))
        {
            row = waves.Key;
            CompletedBSAssetMenu? arena = null;
            world.Run(async () => arena = await Assets.Load<CompletedBSAssetMenu>(waves.Key + ".asset"));
            Check(arena is not null, "is not an arena");
            if (arena is not null) CheckArena(arena, waves.Max(wave => wave.enemyPresetID.Length));
        }
    }

    void CheckArena(CompletedBSAssetMenu arena, int foes)
    {
        var place = arena.CreateBackgroundAssets();
        var ground = BaseBSAssetMenu.FindGroundObjectsRoot(place.Child(arena.baseAssetMenu.Name)!)!.Transform.Children.FirstOrDefault(piece => piece.Object.Layer == Layers.GetIndex("Ground"));
        // Without a ground object or collider the height is null, which is not 0 and so is also a
        // fault.
        Check(ground?.Object.Get<BattleCollider>()?.GetHeight() == 0, "has no ground at height 0");
        Check(arena.CreateCameraData() is not null, "has no camera data");

        var heights = CompletedBSAssetMenu.FindHDOsRoot(place)!.GetAllBelow<BattleCollider>();
        // The last character of the layer's name is the expected height: subtracting '0' turns the
        // character '2' into the number 2.
        foreach (var height in heights)
            Check(height.GetHeight() == Layers.Name(height.Layer)[^1] - '0', $"has the object {height.Name}, whose height does not fit its layer");

        var characters = arena.CreateCharactersPositions();
        CheckPlaces("Sabrels", 5);
        CheckPlaces("Enemys", foes);
        // Released only after both sides are checked, because CheckPlaces still reads the start
        // positions and the obstacles.
        arena.ReleaseBackgroundAssets();
        arena.ReleaseCharactersPositions();

        void CheckPlaces(string side, int count)
        {
            var places = characters.Child(side)!.Transform.Children;
            Check(places.Count >= count, $"has {places.Count} start positions for {count} {side}");
            foreach (var start in places)
            {
                // A character takes up a circle of radius 0.5, which must fit in completely: in an
                // arena of radius 10, a start 9.6 from the center is a fault.
                Check(start.Position.Length() + 0.5f <= arena.baseAssetMenu.battleFieldRadius, $"has the start position {start.Name} outside the arena");
                Check(!heights.Exists(height => height.IntersectCollider(new Circle(start.Position, 0.5f))), $"has the start position {start.Name} inside an object");
            }
        }
    }

    void CheckStories()
    {
        Each(PlotPreset.Instance, plot =>
        {
            Check(plot.plotType != PlotType.Sub || StagePreset.Instance.GetPlotStage(plot.ID)?.ID == plot.clearedStageID, "is not behind the stage that unlocks it on the map's route");
            // An empty list means that the story has no such condition, so it is not compared with
            // plotSB.
            if (plot.sbFavLevel.Length > 0) Alike(plot.plotSB, plot.sbFavLevel);
            if (plot.sbLevel.Length > 0) Alike(plot.plotSB, plot.sbLevel);
        });
        Each(TalkContentPreset.Instance, line =>
        {
            Names(line.Content);
            Sprites(line.actorCg);
        });
    }
}
