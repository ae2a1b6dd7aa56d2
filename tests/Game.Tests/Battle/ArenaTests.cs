/*
 * Builds arenas, character positions and terrain objects from asset menus in a bare World, without
 * a game client or a battle, and checks the hierarchy that results. The names and their order
 * matter, because objects are looked up by path. xUnit creates the class anew for each test, so
 * the constructor defines the layers and Dispose removes the world around every single test.
 */
using Kelto.AssetMenu;

namespace Kelto.Tests;

public sealed class ArenaTests : IDisposable
{
    readonly World world = new();

    public ArenaTests() => GameLayers.Define();

    public void Dispose() => world.Dispose();

    [Fact]
    public void ArenaObjectsHaveTheNamesThatBattlesExpect()
    {
        // The arena gets no reference to this setting. The later check that its BattleRadius is 6
        // shows that the build reaches it by itself, so it has to exist first.
        var setting = new SceneObject("Lights").Add<BattleMapSetting>();
        var arena = new CompletedBSAssetMenu
        {
            Name = "yard",
            baseAssetMenu = new BaseBSAssetMenu { Name = "court", LightGroup = Light(), battleFieldRadius = 6, AmbientColor = Color.Parse("#102030") },
            Sabrels = [new() { position = new Vector3(-2, 0, 1) }, new()],
            HDObjects = [new() { hdoAssetMenu = Rock("rock"), position = Vector3.UnitX }, new() { hdoAssetMenu = Rock("rock") }],
        };

        var built = arena.CreateBackgroundAssets();
        Assert.Equal("BackgroundAssets_yard", built.Name);
        Assert.Equal(["court", "HDO Placement"], Names(built));
        Assert.Equal(["SceneObjects", "Sky"], Names(built.Child("court")!));
        Assert.Equal(["GroundObjects", "SceneryObjects", "Decorations", "Effects"], Names(built.Child("court/SceneObjects")!));
        Assert.Equal(["rock", "rock"], Names(CompletedBSAssetMenu.FindHDOsRoot(built)!));
        Assert.Equal((6, Color.Parse("#102030")), (setting.BattleRadius, Engine.Light.Ambient));

        var positions = arena.CreateCharactersPositions();
        Assert.Equal(["Player1", "Player2"], Names(positions.Child("Sabrels")!));
        Assert.Equal((new Vector3(-2, 0, 1), 1), (positions.Child("Sabrels/Player1")!.Transform.Position, positions.Child("Sabrels/Player1")!.Get<IDNumber>()!.number));
        Assert.Empty(CompletedBSAssetMenu.FindEnemys(positions));

        arena.ReleaseBackgroundAssets();
        arena.ReleaseCharactersPositions();
        // The step lets a removal that waits for the end of the frame take effect before the
        // check.
        world.Step();
        Assert.True(!built.Exists() && !positions.Exists());
    }

    [Fact]
    public void TerrainObjectHasColliderAndEffectOfItsDataAsset()
    {
        // Without a collider of its own, the object falls back to the lowest layer, the general
        // tag and a size of one, and gets no event.
        var plain = Rock("plain").CreateGOInstance();
        Assert.Equal(("MovableObject0", "GeneralStandBy"), (Layers.Name(plain.Layer), plain.Tag));
        Assert.Equal(Vector3.One, plain.Get<BoxHDO>()!.size);
        Assert.Null(plain.Get<BattleEvent>());

        var altar = Rock("altar");
        altar.collider = new CustomCollider
        {
            standType = StandType.HighStandBy, heightLevel = HeightLevel.MovableObject2, colliderType = ColliderType.Cylinder,
            center = Vector3.UnitY, radius = 2, height = 2, eventType = BattleEventType.Terrain, eventTiming = BattleEventTiming.RoundTurn, utilityID = 7,
        };
        var built = altar.CreateGOInstance();
        Assert.Equal((10, "HighStandBy", 2), (built.Layer, built.Tag, built.Get<BattleCollider>()!.GetHeight()));
        Assert.Equal((BattleEventTiming.RoundTurn, 7), (built.Get<BattleEvent>()!.timing, built.Get<BattleEvent>()!.utilityID));
    }

    [Fact]
    public void ShadowMapCoversFloorMesh()
    {
        var setting = new SceneObject("Lights").Add<BattleMapSetting>();
        var floor = new SceneObject("Root", new SceneObject("floor") { Layer = Layers.GetIndex("Ground") });
        floor.Add<MeshRenderer>().Mesh = new Mesh("floor", [new() { Position = new Vector3(2, 0, -1) }, new() { Position = new Vector3(6, 0, 3) }], []);
        // The setting gets the parent; the mesh is on the child in the Ground layer.
        setting.floorSceneObject = floor.Parent;

        setting.Init(Light(), new Vector3(50, 20, 0));
        // The floor spans x from 2 to 6 and z from -1 to 3. The point (3, 1, 1) is a quarter of
        // the way along x and halfway along z, so the map has the share of z first and that of x
        // last.
        Assert.Equal(new Vector3(0.5f, 1, 0.25f), Vector3.Transform(new Vector3(3, 1, 1), setting.matrix_WorldToShadowtmap));
        Assert.Equal((true, 1), (setting.Enabled, Material.Globals.Get<float>("BATTLEMAPSETTING")));

        // An object without a Light switches the setting off, and the global value must return to
        // 0 with it.
        setting.Init(new SceneObject("dark"), default);
        Assert.Equal((false, 0), (setting.Enabled, Material.Globals.Get<float>("BATTLEMAPSETTING")));
    }

    static SceneObject Light()
    {
        var sky = new SceneObject("Sky");
        sky.Add<Light>();
        return sky;
    }

    static CompletedHDOAssetMenu Rock(string name) => new() { Name = name, baseAssetMenu = new BaseHDOAssetMenu { Name = name + "_base" } };

    static IEnumerable<string> Names(SceneObject parent) => parent.Transform.Children.Select(child => child.Name);
}
