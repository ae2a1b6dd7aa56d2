namespace Kelto;

/// <summary>Sets the light of a battle, and passes the colours and shadow maps of the arena to all materials. Also stores the radius of the arena.</summary>
public sealed class BattleMapSetting : Component
{
    const string Switch = "BATTLEMAPSETTING";

    [Authored] public float BattleRadius = 15;
    [Authored] public Light? directionLight;
    [Authored] public Vector3 lightRotation;
    [Authored] public Color ambientColor = Color.White;
    [Authored] public Color rimColor = Color.White;
    [Authored] public SceneObject? floorSceneObject;
    [Authored] public Texture? ambientShadowMap;
    [Authored] public Texture? backgroundShadowMap;
    [Authored] public Texture? backgroundHighLightMap;
    [Authored] public float shadowIntensity = 0.5f;
    [Authored] public Color shadowColor = Color.Black;
    [Authored] public Color friendBlockedColor = Color.Parse("#4DB885");
    [Authored] public Color friendBlockedOutlineColor = Color.Parse("#BFFFD1");
    [Authored] public Color enemyBlockedColor = Color.Parse("#B8423D");
    [Authored] public Color enemyBlockedOutlineColor = Color.Parse("#FFAD8F");
    public Matrix4x4 matrix_WorldToShadowtmap = Matrix4x4.Identity;

    public static BattleMapSetting? GetInstance() => Only<BattleMapSetting>.Instance;

    /// <summary>Sets the light of an arena without objects. The radius and the colours keep their default values.</summary>
    /// <param name="light">Parent of the light.</param>
    /// <param name="rotation">Direction of the light, in degrees.</param>
    public void Init(SceneObject light, Vector3 rotation)
    {
        (directionLight, lightRotation) = (light.OrNull()?.GetBelow<Light>(), rotation);
        _Init();
    }

    public void Init(SceneObject light, Vector3 rotation, float radius, Color ambient, Texture? ambientMap, Texture? shadowMap, Texture? highLightMap)
    {
        (BattleRadius, ambientColor) = (radius, ambient);
        (ambientShadowMap, backgroundShadowMap, backgroundHighLightMap) = (ambientMap, shadowMap, highLightMap);
        Init(light, rotation);
    }

    protected override void OnEnabled() => Material.Globals.Set(Switch, 1);

    protected override void OnDisabled() => Material.Globals.Set(Switch, 0);

    void _Init()
    {
        Light.Ambient = ambientColor;
        if (directionLight.OrNull() is { } light) light.Transform.WorldAngles = lightRotation;
        if (!floorSceneObject.Exists()) floorSceneObject = FindFloor();
        SetPropertyToAllShader();
        Enabled = directionLight.Exists();
    }

    SceneObject? FindFloor()
        => Object.Child("GroundObjects")?.Transform.Children.FirstOrDefault(child => child.Object.Layer == Layers.GetIndex("Ground"))?.Object;

    void SetPropertyToAllShader()
    {
        matrix_WorldToShadowtmap = CalculateWtoLMatrix();
        var globals = Material.Globals;
        globals.Set("_SBAmbientColor", ambientColor);
        globals.Set("_SBRimColor", rimColor);
        globals.Set("_SBMatrix_World2ShadowMap", matrix_WorldToShadowtmap);
        globals.Set("_SBAmbientShadowMap", ambientShadowMap);
        globals.Set("_SBBackgroundShadowMap", backgroundShadowMap);
        globals.Set("_SBBackgroundHighLightMap", backgroundHighLightMap);
        globals.Set("_SBShadowIntensity", 1 - shadowIntensity);
        globals.Set("_SBShadowColor", shadowColor);
        globals.Set("_FriendBlockedColor", friendBlockedColor);
        globals.Set("_FriendBlockedOutlineColor", friendBlockedOutlineColor);
        globals.Set("_EnemyBlockedColor", enemyBlockedColor);
        globals.Set("_EnemyBlockedOutlineColor", enemyBlockedOutlineColor);
    }

    /// <summary>
    /// Returns the matrix that converts world positions to positions on the shadow map, which covers the whole floor. Without a floor, it is the identity
    /// matrix.
    /// </summary>
    Matrix4x4 CalculateWtoLMatrix()
    {
        if (floorSceneObject.OrNull()?.Child("Root")?.Get<MeshRenderer>()?.Mesh is not { } mesh) return Matrix4x4.Identity;
        var (min, max) = (Vector3.Zero, Vector3.Zero);
        foreach (var vertex in mesh.Vertices) (min, max) = (Vector3.Min(min, vertex.Position), Vector3.Max(max, vertex.Position));
        Matrix4x4.Invert(Transform.World, out var toLocal);
        return toLocal * Matrix4x4.CreateScale(1 / (max.X - min.X), 1, 1 / (max.Z - min.Z));
    }
}
