/*
 * Tests how terrain pieces change the height of the ground, how units move with them and when
 * their effects act. The constructor builds an arena with two pieces and hands their colliders to
 * the height system of the fight. The tests then summon and remove further pieces through that
 * system, or check a single piece directly, and step the world where an animation has to run.
 * xUnit creates a new instance for each case, so the counts start at two pieces again.
 */
using Kelto.AssetMenu;
using Kelto.BattleScene;

namespace Kelto.Tests;

public sealed class HeightDifferenceTests : IDisposable
{
    readonly World world = new();
    readonly Fight fight = new();
    readonly HeightDifferenceSystem heights;

    public HeightDifferenceTests()
    {
        GameLayers.Define();
        heights = fight.Terrain;
        new SceneObject("Lights").Add<BattleMapSetting>();
        var arena = new CompletedBSAssetMenu
        {
            Name = "yard",
            baseAssetMenu = new BaseBSAssetMenu { Name = "court", LightGroup = new SceneObject("Sky") },
            HDObjects = [new() { hdoAssetMenu = Platform(HeightLevel.MovableObject1), position = new Vector3(5, 0, 0) }, new() { hdoAssetMenu = Platform(HeightLevel.MovableObject0) }],
        };
        var scene = new BattleSceneData(arena);
        heights.InitBattleColliders(scene.GroundObject, scene.HDOsRoot);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void SummonedTerrainCountsAtOnceAndIsAnimated()
    {
        Assert.Equal((2, 1), (heights.AllBattleHDO.Count, heights.PredictivePathBattleHDO.Count));
        var called = Summon(new Vector3(-5, 0, 0), duration: 2);
        var seen = called.Child("platform_base")!.Transform;
        // The collider counts before any time has passed, while the visible child still starts 2
        // below its final height. Rules and picture are therefore checked separately.
        Assert.Equal((3, 1, -2), (heights.AllBattleHDO.Count, heights.GetHeight(called.Transform.Position), seen.Position.Y));
        world.Step(20);
        Assert.Equal(0, seen.Position.Y, 4);

        heights.CheckSummonedHDODuration();
        Assert.Equal(3, heights.AllBattleHDO.Count);
        // A duration of 2 survives the first check and ends at the second. The piece leaves the
        // lists at once, but its object exists until it has sunk.
        heights.CheckSummonedHDODuration();
        Assert.Equal((2, 0), (heights.AllBattleHDO.Count, heights.summonedHDOList.Count));
        world.Step(10);
        // After half of the steps the piece must be between 0 and -2, which shows that it sinks
        // gradually.
        Assert.InRange(seen.Position.Y, -1.9f, -0.1f);
        world.Step(10);
        Assert.True(called.IsDestroyed);
    }

    /// <summary>A unit on the rising terrain object moves up and down with it. A unit at its edge is pushed aside if there is space.</summary>
    /// <param name="x">X coordinate of the unit before the terrain object rises.</param>
    /// <param name="position">X coordinate of the unit afterwards.</param>
    /// <param name="height">Height of the unit afterwards.</param>
    [Theory]
    [InlineData(-5.2f, -5.2f, 2)]
    [InlineData(-4.1f, -4, 0)]
    [InlineData(-5.8f, -5.8f, 0)]
    public void UnitsFollowRisingAndSinkingTerrain(float x, float position, float height)
    {
        // This unit takes the space on the left. The terrain rises at -5, so a unit at -4.1 is
        // pushed to -4, but one at -5.8 has no room beside this unit and stays where it is.
        Stand(-7);
        var unit = Stand(x);
        Summon(new Vector3(-5, 0, 0), duration: 0);
        Assert.Equal((position, height), (MathF.Round(unit.Position.X, 1), unit.Position.Y));
        heights.ClearSummonedHDO("tower", null);
        Assert.Equal(0, unit.Position.Y);

        // The count is read before the unit is added, so each unit gets an ID of its own.
        Character Stand(float x)
            => fight.Characters.Add(new Character(fight, new EnemyPreset(), fight.Characters.EnemyDictionary.Count, 1) { Position = new Vector3(x, 0, 0), FallPosition = new Vector3(x, 0, 0) });
    }

    [Fact]
    public void OverlappingMovesAddUp()
    {
        var (lift, ended) = (new SceneObject("lift").Transform, 0);
        Tools.MoveVertical(lift, 2, 0.6f, () => ended++);
        world.Step(5);
        // The second move starts while the first is still running. The result 2 - 1 = 1 would be
        // missed if one move replaced the other.
        Tools.MoveVertical(lift, -1, 0.6f, () => ended++);
        world.Step(30);
        Assert.Equal((1, 2), (MathF.Round(lift.Position.Y, 4), ended));
    }

    [Fact]
    public void TerrainIsNotSummonedInsideAnotherObject()
    {
        // The place is only 0.9 away from the centre of the arena's piece at 5. The tower was
        // inactive before the call, so it being inactive afterwards shows the refusal.
        var refused = Summon(new Vector3(5.9f, 0, 0), duration: 0);
        Assert.Equal((false, 2, 0), (refused.ActiveSelf, heights.AllBattleHDO.Count, heights.summonedHDOList.Count));
    }

    /// <param name="expected">
    /// Units that the terrain affects at each of three checks. Unit A is on the terrain at the first and second check, unit B at the second and third.
    /// </param>
    [Theory]
    [InlineData(BattleEventTiming.Enter, "A, B, ")]
    [InlineData(BattleEventTiming.Leave, ", , A")]
    [InlineData(BattleEventTiming.UnitTurn, "A, AB, B")]
    [InlineData(BattleEventTiming.RoundTurn, ", B, B")]
    public void TerrainEffectActsAtItsTiming(BattleEventTiming timing, string expected)
    {
        // The IDs are letters, so that the effect can write them down as text. A height of 0.999
        // must still count as standing on the top at 1.
        var a = new Character(fight, new EnemyPreset(), 'A', 1) { Position = new Vector3(0, 0.999f, 0) };
        var b = new Character(fight, new EnemyPreset(), 'B', 1) { Position = new Vector3(9, 0, 0) };
        // B is the acting unit. RoundTurn therefore affects B alone at the second check, while
        // UnitTurn affects A and B.
        fight.nowActionCharacter = b;
        var piece = Platform(HeightLevel.MovableObject1, timing).CreateGOInstance().Get<BoxHDO>()!;
        piece.Init();
        var affected = "";
        piece.battleEvent!.utility = new Spell((_, unit) =>
        {
            Assert.Equal(unit, fight.Rules.currentUtilitySelected);
            affected += (char)unit.BattleID;
        });

        List<string> all = [Check(), "", ""];
        b.Position = new Vector3(0.4f, 1, 0);
        // The piece remembers who stood on it at the previous check, so Enter reports only B here
        // although A is still there.
        all[1] = Check();
        // A leaves upwards: its X and Z stay within the piece, but it is too high to stand on it.
        a.Position = new Vector3(0, 2.5f, 0);
        all[2] = Check();
        Assert.Equal(expected, string.Join(", ", all));
        Assert.Null(fight.Rules.currentUtilitySelected);

        string Check()
        {
            affected = "";
            piece.CheckBattleEvent([a, b]);
            return affected;
        }
    }

    /// <summary>
    /// Deactivates the tower first, so that a test can tell from ActiveSelf whether the system
    /// accepted it.
    /// </summary>
    SceneObject Summon(Vector3 position, int duration)
    {
        var tower = Platform(HeightLevel.MovableObject2).CreateGOInstance();
        tower.ActiveSelf = false;
        heights.SummonHDO(tower, tower.Get<BattleCollider>()!, position, Quaternion.Identity, duration, "tower", null);
        return tower;
    }

    /// <summary>
    /// Without a timing the piece has no event and serves only as ground.
    /// </summary>
    static CompletedHDOAssetMenu Platform(HeightLevel level, BattleEventTiming? timing = null) => new()
    {
        Name = "platform",
        baseAssetMenu = new BaseHDOAssetMenu { Name = "platform_base" },
        collider = new CustomCollider
        {
            heightLevel = level, center = new Vector3(0, 0.5f, 0),
            eventType = timing is null ? BattleEventType.NULL : BattleEventType.Terrain, eventTiming = timing ?? default,
        },
    };

    sealed class Spell : Utility
    {
        public Spell(UtilityAction act) : base(new UtilityPreset(), 0) => Functions = new Effect { Active = act };
    }
}
