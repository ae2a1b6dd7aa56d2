using Kelto.AssetMenu;

namespace Kelto;

/// <summary>The page on which content describes an arena. The objects in its groups are the templates of what is built.</summary>
public sealed class Arena : RecordPage
{
    /// <summary>Nobody may land farther from the middle.</summary>
    [Authored] public float radius = 7.5f;

    /// <summary>The cameras through which it is looked at.</summary>
    [Authored] public SceneObject cameras = null!;

    /// <summary>The sun, whose turn and whose surroundings' ambient colour hold for the battle, lamps and the air.</summary>
    [Authored("Light")] public SceneObject sky = null!;

    /// <summary>The first of the layer "Ground" is what one walks on.</summary>
    [Authored("Ground")] public Transform[] ground = [];
    [Authored("Scenery", Optional = true)] public Transform[] scenery = [];
    [Authored("Decorations", Optional = true)] public Transform[] decorations = [];
    [Authored("Effects", Optional = true)] public Transform[] effects = [];

    /// <summary>What one can stand on and hide behind.</summary>
    [Authored("Heights", Optional = true)] public HeightObject[] heights = [];
    [Authored("Heroines")] public Transform[] heroines = [];
    [Authored("Foes")] public Transform[] foes = [];
    [Authored("Camera")] public CameraData view = null!;

    public override DataAsset MakeRecord() => new CompletedBSAssetMenu
    {
        baseAssetMenu = MakeBase(),
        Sabrels = [.. heroines.Select(At<CustomTransform>)],
        Enemys = [.. foes.Select(At<CustomTransform>)],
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
