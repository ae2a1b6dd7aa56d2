/*
 * Sets up a short route behind the loading cover and lets the player walk it point by point. SetUp
 * prepares the points, adds the figures, and ends with Finish(0), which opens the first step. From
 * then on a tap runs Walk, whose callbacks lead to Finish, and Finish opens the next point.
 * Progress is kept in the points themselves, not in a field here.
 */
using Kelto.MainScene;
using Kelto.Networking;

namespace Kelto.Editors;

/// <summary>A sample map route with a battle, a chest, a story, and a boss at the end.</summary>
public sealed class ExplorationSample : Component
{
    const int Unit = 1, Stage = 107;
    const float Outline = 1.2f;

    /// <summary>
    /// Matched to the points by index, so there must be at least as many events as points.
    /// </summary>
    static readonly ExploreEvent[] events = [ExploreEvent.Nothing, ExploreEvent.Battle, ExploreEvent.Treasure, ExploreEvent.Nothing, ExploreEvent.Nothing];

    [Authored] public ExploreInfo[] points = null!;
    [Authored] public SceneObject figures = null!;

    public ExplorePlayer Player { get; private set; } = null!;

    public ExploreBoss Boss { get; private set; } = null!;

    protected override void OnStarted() => LoadUI.Cover(SetUp).Forget();

    async Task SetUp()
    {
        await Task.WhenAll(SabrelPreset.Instance.InitializeAsync(), StagePreset.Instance.InitializeAsync());
        foreach (var (i, point) in points.Index())
        {
            point.ExplorePresetID = i;
            point.CheckEvent(new Explore { Event = (int)events[i] });
            // The index is a new variable in each pass, so each button keeps its own point.
            point.SetButtonOnClick(() => Walk(i));
            point.IsVisible = true;
        }
        points[3].SetPlotIconActive(true);
        points[0].SetRoadSignNumber(points.Length - 1);
        points[0].PlayRoadSignAnim(0, null);

        await points[1].AddCharacterToExplorePoint("C_02_00001_01", ExplorePlayer.VectorByClock(ExplorePlayer.ClockPosition.CPos8), figures, Outline, "Foe");
        await points[2].Add3DObjectToExplorePoint("TreasureChest.prefab", ExplorePlayer.VectorByClock(ExplorePlayer.ClockPosition.CPos6), figures, Outline, "Chest");
        Player = new ExplorePlayer(Unit, await Add("C_01_00001_01"));
        Boss = new ExploreBoss(Stage, await Add("C_02_00003_01"));
        await Task.WhenAll(Player.Init(), Boss.Init());
        // The player is placed before the boss, whose placement takes the player's transform.
        Player.MovePostion(Place(0), null, playMove: false);
        Boss.MovePostion(Place(points.Length - 1), Player.transform, null, playMove: false);
        // Treats the start as already reached, which makes point 1 available without a walk.
        Finish(0);
    }

    void Walk(int next)
    {
        // Disabled before the walk starts, so that a second tap cannot start the same walk again.
        points[next].SetButtonInteractable(false);
        Player.MovePostion(Place(next), () => points[next].PlayFloorAnim(() =>
        {
            // An empty point is finished right after its floor animation; a battle or chest first
            // plays its indicator, which Finish then deletes.
            if (points[next].exploreEvent == ExploreEvent.Nothing) Finish(next);
            else points[next].PlayIndicatorAnim(() => Finish(next));
        }), playMove: true);
    }

    void Finish(int reached)
    {
        points[reached].DeleteIndicator();
        points[reached].SetLightActive(false);
        points[reached].IsFinished = true;
        Boss.RotatePlayer(Player.transform);
        // The last point has no successor: with five points, Finish(4) stops here, before index 5
        // is read.
        if (reached + 1 == points.Length) return;
        Player.RotatePlayer(Place(reached + 1));
        points[reached + 1].IsAvailable = true;
        points[reached + 1].SetLightActive(true);
    }

    RectTransform Place(int point) => (RectTransform)points[point].Transform;

    async Task<SceneObject> Add(string character)
    {
        var factory = new CharacterFactory();
        var asset = await factory.LoadCharacterCompleteAsset(character);
        var model = factory.CreateCharacterModel(asset, character, isAnimatorOn: true)!;
        model.SetBattleAnimator(asset!);
        return await Tools.Create3DObjectToUGUI(figures, model.CharacterGameObject, Vector3.Zero, Vector2.Zero);
    }
}
