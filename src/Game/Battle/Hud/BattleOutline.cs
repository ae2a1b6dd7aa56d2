namespace Kelto.BattleScene;

/// <summary>
/// Outlines whoever can be chosen, who would step in, and the shade of whoever is about to land. Just before the battle's camera draws,
/// another one draws the shapes of all of them into a picture, round which the lines are then drawn over what the first one has seen.
/// </summary>
public sealed class BattleOutline : Component
{
    /// <summary>How far a dark rim goes beyond the line, and how much room anybody needs who stretches.</summary>
    const float Rim = 1.7f, Stretch = 1.3f;

    /// <summary>The camera that draws the shapes, on the same object.</summary>
    [Authored] public Camera outlineCamera = null!;

    /// <summary>What the outlined wear for that picture.</summary>
    [Authored] public Material outlineMaterial = null!;
    [Authored] public Shader lineShader = null!;
    [Authored] public Color colorFriend = Color.FromBytes(160, 255, 35), colorEnemy = Color.FromBytes(200, 40, 40);
    [Authored] public Color colorInterceptor, colorLanding, colorNoLanding;

    /// <summary>In pixels of a screen that is 1080 high.</summary>
    [Authored] public float outlineWidth = 1.5f;
    [Authored] public float outlinePower = 0.6f, minBrightness = 0.4f, blinkSeconds = 0.5f;

    /// <summary>How much of the shade of whoever is about to land is seen through what hides it.</summary>
    [Authored] public float shadePower;

    readonly List<(SceneObject targetObj, BattleOutLineType type)> targetObjs = [];
    Color outlineColor = Color.Black;
    Camera? mainCam;
    Material? line, interceptor, shade;

    /// <summary>Outlines what that camera sees.</summary>
    public void Follow(Camera camera)
    {
        (mainCam, line, interceptor, shade) = (camera, new Material(lineShader), outlineMaterial.Copy(), outlineMaterial.Copy());
        interceptor.Set("_Color", new Color(0, 1, 0));
        shade.Set("_Color", new Color(0, 0, 1));
        line.Set("_Interceptor", colorInterceptor);
        SetLanding(true);
        camera.Drawing += DrawShapes;
        camera.Drawn += DrawLine;
    }

    /// <param name="obj">Somebody's model.</param>
    public void AddTarget(SceneObject? obj, BattleOutLineType battleOutLineType)
    {
        if (obj is not null) targetObjs.Add((obj, battleOutLineType));
    }

    public void RemoveAllTarget() => targetObjs.Clear();

    public void RemoveTargetByType(BattleOutLineType t) => targetObjs.RemoveAll(target => target.type == t);

    public bool hasTargetObj() => targetObjs.Count > 0;

    /// <summary>All who can be aimed at have the same colour, the last one that was asked for.</summary>
    public void ChangeColor(Color color) => outlineColor = color;

    public void ChangeColorByFaction(Character character) => ChangeColor(character.Faction == Faction.Monster ? colorEnemy : colorFriend);

    public void ChangeColorByFaction(FactionLimitation faction) => ChangeColor(faction == FactionLimitation.Enemy ? colorEnemy : colorFriend);

    /// <summary>Shows whether whoever is about to land can do so there.</summary>
    public void SetLanding(bool isFree) => line?.Set("_Shade", isFree ? colorLanding : colorNoLanding);

    protected override void OnUpdate() => targetObjs.RemoveAll(static target => target.targetObj == null);

    protected override void OnDestroyed()
    {
        mainCam?.Drawing -= DrawShapes;
        mainCam?.Drawn -= DrawLine;
    }

    /// <summary>Of several reasons for one object, the last one in their list counts.</summary>
    List<(ModelRenderer Shape, Material Worn)> FindShapes() => [.. from target in targetObjs
        where target.targetObj.ActiveInHierarchy
        group target.type by target.targetObj into unit
        let worn = unit.Max() switch { BattleOutLineType.Intercept => interceptor!, BattleOutLineType.ClickFallArea => shade!, _ => outlineMaterial }
        from shape in unit.Key.Child("Root")?.GetAllBelow<ModelRenderer>() ?? []
        select (shape, worn)];

    void DrawShapes()
    {
        if (!hasTargetObj()) return;
        var (size, seen) = (Screen.Size, mainCam!.Transform);
        if (outlineCamera.Target.OrNull() is not { } target || target.Width != (int)size.X || target.Height != (int)size.Y)
        {
            outlineCamera.Target.OrNull()?.Destroy();
            outlineCamera.Target = new RenderTexture("Outlined", (int)size.X, (int)size.Y) { HasDepth = false };
        }
        (outlineCamera.Replacement, outlineCamera.ReplacementTag) = (outlineMaterial.Shader, "RenderType");
        (outlineCamera.Transform.Position, outlineCamera.Transform.Rotation, outlineCamera.FieldOfView) = (seen.Position, seen.Rotation, mainCam.FieldOfView);

        var worn = FindShapes().ConvertAll(static found => (found.Shape, found.Shape.SharedMaterials, found.Worn));
        foreach (var (shape, _, outlined) in worn) shape.SharedMaterials = [outlined];
        outlineCamera.Draw();
        foreach (var (shape, materials, _) in worn) shape.SharedMaterials = materials;
    }

    /// <summary>Only where somebody stands: looking for edges all over the picture would take as long as drawing the arena.</summary>
    void DrawLine()
    {
        if (!hasTargetObj() || outlineCamera.Target is not { } shapes) return;
        var (share, step) = (MathF.Abs(Clock.Time / blinkSeconds % 2 - 1), outlineWidth * shapes.Height / 1080);
        line!.Set("_Line", outlineColor with { A = float.Lerp(minBrightness, 1, share) });
        line.Set("_Reach", new Vector4(step / shapes.Width, step / shapes.Height, outlinePower, shadePower));
        Painter.Copy(shapes, null, line, 0, FindArea(step * Rim));
    }

    Rect FindArea(float margin)
    {
        var (least, most) = (Screen.Size, Vector2.Zero);
        foreach (var (shape, _) in FindShapes())
        {
            var (middle, half) = (shape.Bounds.Center, shape.Bounds.Size.Length() / 2 * Stretch);
            var place = mainCam!.WorldToScreen(middle);
            var reach = new Vector2(half / mainCam.HeightAt(place.Z) * Screen.Size.Y + margin);
            var pixel = new Vector2(place.X, place.Y);
            (least, most) = (Vector2.Min(least, pixel - reach), Vector2.Max(most, pixel + reach));
        }
        (least, most) = (Vector2.Max(least, Vector2.Zero), Vector2.Min(most, Screen.Size));
        return new Rect(least, Vector2.Max(most - least, Vector2.Zero));
    }
}
