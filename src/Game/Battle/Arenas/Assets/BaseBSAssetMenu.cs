/*
 * Holds the shared content of an arena and builds the scene objects from it. CreateRoot makes the
 * common tree, a root with "SceneObjects" and four groups below it, for filled and empty arenas
 * alike. The two public builders then add the light and pass its settings to BattleMapSetting,
 * while cameras are created by separate calls. The Find methods look up parts of these trees by
 * name.
 */
namespace Kelto.AssetMenu;

/// <summary>Ground, scenery, light and radius of an arena. Several arenas can share them.</summary>
public sealed class BaseBSAssetMenu : DataAsset
{
    static readonly Vector3 emptyLightRotation = new(127.5f, -44, 0);

    public SceneObject CameraManager = null!;
    public SceneObject LightGroup = null!;
    public List<CustomTransformPrefab> GroundObjects = [];
    public List<CustomTransformPrefab> SceneryObjects = [];
    public List<CustomTransformPrefab> Decorations = [];
    public List<CustomTransformPrefab> Effects = [];
    public float battleFieldRadius = 7.5f;
    /// <summary>
    /// Arena.MakeBase replaces this with the angles of its sun, or with zero if its sky has no
    /// Light.
    /// </summary>
    public Vector3 LightRotEuler = emptyLightRotation;
    public Color AmbientColor = Color.White;
    /// <summary>
    /// Arena.MakeBase leaves the three maps null, and Init then receives null for them.
    /// </summary>
    public Texture? ShadowMap;
    public Texture? HighLightMap;
    public Texture? AmbientMap;

    /// <summary>Creates the ground and the scenery, and sets the light of the battle.</summary>
    public SceneObject CreateBackgroundAssets()
    {
        var root = CreateRoot(Name, this);
        // The light becomes a child of the root, next to "SceneObjects", and is created even if
        // there is no BattleMapSetting.
        var light = CustomTransformPrefab.Instantiate(LightGroup, root);
        BattleMapSetting.GetInstance()?.Init(light, LightRotEuler, battleFieldRadius, AmbientColor, AmbientMap, ShadowMap, HighLightMap);
        return root;
    }

    public SceneObject CreateCamera() => CustomTransformPrefab.Instantiate(CameraManager);

    /// <summary>Creates an arena without objects, for the editors.</summary>
    public static SceneObject CreateEmptyBS(string bsName, SceneObject lightPrefab)
    {
        var root = CreateRoot(bsName, null);
        // The light is created inside the argument list, so without a BattleMapSetting the "?."
        // skips that too, and the root has no light.
        BattleMapSetting.GetInstance()?.Init(CustomTransformPrefab.Instantiate(lightPrefab, root), emptyLightRotation);
        return root;
    }

    public static SceneObject CreateCameraForEmptyBs(SceneObject camPrefab) => CustomTransformPrefab.Instantiate(camPrefab);

    /// <summary>
    /// Expects the root that a builder returned. The paths here and below must match the names in
    /// CreateRoot; after a renaming in one place only, the lookup finds nothing.
    /// </summary>
    public static SceneObject? FindSceneObjectsRoot(SceneObject baseBSInstance) => baseBSInstance.Child("SceneObjects");

    public static SceneObject? FindGroundObjectsRoot(SceneObject baseBSInstance) => baseBSInstance.Child("SceneObjects/GroundObjects");

    public static SceneObject? FindSceneryObjectsRoot(SceneObject baseBSInstance) => baseBSInstance.Child("SceneObjects/SceneryObjects");

    public static SceneObject? FindDecorationsRoot(SceneObject baseBSInstance) => baseBSInstance.Child("SceneObjects/Decorations");

    public static SceneObject? FindEffectsRoot(SceneObject baseBSInstance) => baseBSInstance.Child("SceneObjects/Effects");

    public static Camera? FindMainCamera(SceneObject cameraGroup) => cameraGroup.Child("Main Camera")?.Get<Camera>();

    public static Camera? FindParticleCamera(SceneObject cameraGroup) => cameraGroup.Child("Main Camera/ParticleCamera")?.Get<Camera>();

    /// <summary>
    /// With null content the groups get no list, but "Effects" must still exist, because its
    /// visibility is set at the end. Without a user configuration the effects stay visible.
    /// </summary>
    static SceneObject CreateRoot(string name, BaseBSAssetMenu? content)
    {
        var root = new SceneObject(name);
        var groups = new SceneObject("SceneObjects", root);
        CustomTransformPrefab.CreateCustomObject(groups, "GroundObjects", content?.GroundObjects);
        CustomTransformPrefab.CreateCustomObject(groups, "SceneryObjects", content?.SceneryObjects);
        CustomTransformPrefab.CreateCustomObject(groups, "Decorations", content?.Decorations);
        CustomTransformPrefab.CreateCustomObject(groups, "Effects", content?.Effects);
        // Show moving effects such as leaves and mist, unless the player has turned them off in the quality settings.
        FindEffectsRoot(root)!.ActiveSelf = ConfigTools.UserConfig is not { optionSetting.qualityData.sceneDynamic: false };
        return root;
    }
}
