namespace Kelto.BattleScene;

/// <summary>
/// Outlines whoever can be chosen. Just before the battle's camera draws, another one draws the shapes of all of them into a picture,
/// round which the effect on the first one then draws the line.
/// </summary>
public sealed class BattleOutline : Component
{
    /// <summary>The camera that draws the shapes, on the same object.</summary>
    [Authored] public Camera outlineCamera = null!;

    /// <summary>What the outlined wear for that picture.</summary>
    [Authored] public Material outlineMaterial = null!;
    [Authored] public Shader lineShader = null!;
    [Authored] public Color colorFriend = Color.FromBytes(160, 255, 35), colorEnemy = Color.FromBytes(200, 40, 40);
    [Authored] public float outlineWidth = 1.5f, outlinePower = 0.6f, minBrightness = 0.4f, blinkSeconds = 0.5f;

    readonly List<(SceneObject targetObj, BattleOutLineType type)> targetObjs = [];
    Color outlineColor = Color.Black;
    Camera? mainCam;
    OutlineEffect? effect;

    /// <summary>Outlines what that camera sees.</summary>
    public void Follow(Camera camera)
    {
        mainCam = camera;
        effect = camera.Object.GetOrAdd<OutlineEffect>();
        effect.Enabled = false;
        camera.Drawing += DrawShapes;
    }

    /// <param name="obj">Somebody's model.</param>
    public void AddTarget(SceneObject? obj, BattleOutLineType battleOutLineType)
    {
        if (obj is not null) targetObjs.Add((obj, battleOutLineType));
    }

    public void RemoveAllTarget() => targetObjs.Clear();

    public void RemoveTargetByType(BattleOutLineType t) => targetObjs.RemoveAll(target => target.type == t);

    public bool hasTargetObj() => targetObjs.Count > 0;

    /// <summary>All have the same colour, the last one that was asked for.</summary>
    public void ChangeColor(Color color) => outlineColor = color;

    public void ChangeColorByFaction(Character character) => ChangeColor(character.Faction == Faction.Monster ? colorEnemy : colorFriend);

    public void ChangeColorByFaction(FactionLimitation faction) => ChangeColor(faction == FactionLimitation.Enemy ? colorEnemy : colorFriend);

    protected override void OnUpdate()
    {
        targetObjs.RemoveAll(static target => target.targetObj == null);
        effect?.Enabled = hasTargetObj();
    }

    protected override void OnDestroyed() => mainCam?.Drawing -= DrawShapes;

    void DrawShapes()
    {
        if (effect is not { Enabled: true }) return;
        var (size, seen) = (Screen.Size, mainCam!.Transform);
        if (outlineCamera.Target.OrNull() is not { } target || target.Width != (int)size.X || target.Height != (int)size.Y)
        {
            outlineCamera.Target.OrNull()?.Destroy();
            outlineCamera.Target = new RenderTexture("Outlined", (int)size.X, (int)size.Y, TextureFormat.Opacity) { HasDepth = false };
        }
        (outlineCamera.Replacement, outlineCamera.ReplacementTag) = (outlineMaterial.Shader, "RenderType");
        (outlineCamera.Transform.Position, outlineCamera.Transform.Rotation, outlineCamera.FieldOfView) = (seen.Position, seen.Rotation, mainCam.FieldOfView);

        var worn = new List<(ModelRenderer Shape, List<Material> Materials)>();
        foreach (var unit in targetObjs.Select(static target => target.targetObj).Distinct())
            foreach (var shape in unit.Child("Root")?.GetAllBelow<ModelRenderer>() ?? [])
            {
                worn.Add((shape, shape.SharedMaterials));
                shape.SharedMaterials = [outlineMaterial];
            }
        outlineCamera.Draw();
        foreach (var (shape, materials) in worn) shape.SharedMaterials = materials;

        var share = MathF.Abs(Clock.Time / blinkSeconds % 2 - 1);
        effect.Show(lineShader, outlineCamera.Target!, outlineColor with { A = float.Lerp(minBrightness, 1, share) }, outlineWidth, outlinePower);
    }
}
