using Kelto.AssetMenu;

namespace Kelto;

/// <summary>Content file of an arena. It contains a template of each object that a battle in this arena creates.</summary>
public sealed class Arena : RecordPage
{
    /// <summary>Radius of the area in which units can land, in world units.</summary>
    [Authored] public float radius = 7.5f;

    /// <summary>Template of the battle cameras.</summary>
    [Authored] public SceneObject cameras = null!;

    /// <summary>Template of the sun, the lamps and the atmosphere. The battle uses the direction of the sun and the ambient colour of the atmosphere.</summary>
    [Authored("Light")] public SceneObject sky = null!;

    /// <summary>Templates of the ground. Units stand on the first object in the layer "Ground".</summary>
    [Authored("Ground")] public Transform[] ground = [];
    [Authored("Scenery", Optional = true)] public Transform[] scenery = [];
    [Authored("Decorations", Optional = true)] public Transform[] decorations = [];
    [Authored("Effects", Optional = true)] public Transform[] effects = [];

    /// <summary>Terrain objects, such as rocks. Units can stand on them and hide behind them.</summary>
    [Authored("Heights", Optional = true)] public HeightObject[] heights = [];
    [Authored("Heroines")] public Transform[] heroines = [];
    [Authored("Foes")] public Transform[] enemies = [];
    [Authored("Camera")] public CameraData view = null!;

    public override DataAsset MakeRecord() => new CompletedBSAssetMenu
    {
        baseAssetMenu = MakeBase(),
        Sabrels = [.. heroines.Select(At<CustomTransform>)],
        Enemys = [.. enemies.Select(At<CustomTransform>)],
        HDObjects = [.. heights.Select(MakeHeight)],
        CameraData = view.Object,
    };

    BaseBSAssetMenu MakeBase() => new()
    {
        Name = Name + "_base",
        CameraManager = cameras,
        LightGroup = sky,
        GroundObjects = MakeAll(ground),
        SceneryObjects = MakeAll(scenery),
        Decorations = MakeAll(decorations),
        Effects = MakeAll(effects),
        battleFieldRadius = radius,
        LightRotEuler = sky.GetBelow<Light>(withInactive: true)?.Transform.LocalAngles ?? default,
        AmbientColor = sky.GetBelow<Atmosphere>(withInactive: true)?.Ambient ?? Color.White,
    };

    static CustomTransformHDOAsset MakeHeight(HeightObject placed)
    {
        var made = At<CustomTransformHDOAsset>(placed.Transform);
        made.hdoAssetMenu = (CompletedHDOAssetMenu)placed.MakeRecord();
        return made;
    }

    internal static List<CustomTransformPrefab> MakeAll(IEnumerable<Transform> templates) => [.. templates.Select(template =>
    {
        var made = At<CustomTransformPrefab>(template);
        made.prefab = template.Object;
        return made;
    })];

    static T At<T>(Transform placed) where T : CustomTransform, new()
        => new() { position = placed.LocalPosition, rotationEuler = placed.LocalAngles, scale = placed.LocalScale };
}
