namespace Kelto;

/// <summary>
/// Draws lines round shapes in the world. Just before a camera draws, another one draws them all into a picture, round which the lines are then
/// drawn over what the first one has seen.
/// </summary>
public abstract class ShapeOutline : Component
{
    /// <summary>How many times as far as a thin line its glow goes, and how much room anybody needs who stretches.</summary>
    const float Glow = 6, Stretch = 1.3f;

    /// <summary>The camera that draws the shapes, on the same object.</summary>
    [Authored] public Camera outlineCamera = null!;

    /// <summary>What the outlined wear for that picture.</summary>
    [Authored] public Material outlineMaterial = null!;
    [Authored] public Shader lineShader = null!;

    /// <summary>In pixels of a screen that is 1080 high.</summary>
    [Authored] public float outlineWidth = 1.5f;
    [Authored] public float outlinePower = 0.6f;

    Camera? mainCam;

    /// <summary>How the lines are drawn; null until it follows a camera.</summary>
    protected Material? Line { get; private set; }

    /// <summary>How solid a shape is that is no line.</summary>
    protected virtual float Solidity => 0;

    /// <summary>Outlines what that camera sees.</summary>
    public virtual void Follow(Camera camera)
    {
        (mainCam, Line) = (camera, new Material(lineShader));
        camera.Drawing += DrawShapes;
        camera.Drawn += DrawLine;
    }

    /// <summary>What is outlined now, and what it wears for that.</summary>
    protected abstract List<(ModelRenderer Shape, Material Worn)> FindShapes();

    /// <summary>Chooses the colour of this moment.</summary>
    protected abstract Color FindColor();

    protected override void OnDestroyed()
    {
        mainCam?.Drawing -= DrawShapes;
        mainCam?.Drawn -= DrawLine;
    }

    void DrawShapes()
    {
        if (FindShapes() is not [_, ..] shapes) return;
        var (size, seen) = (Screen.Size, mainCam!.Transform);
        if (outlineCamera.Target.OrNull() is not { } target || target.Width != (int)size.X || target.Height != (int)size.Y)
        {
            outlineCamera.Target.OrNull()?.Destroy();
            outlineCamera.Target = new RenderTexture("Outlined", (int)size.X, (int)size.Y) { HasDepth = false, HasMipmaps = true };
        }
        (outlineCamera.Replacement, outlineCamera.ReplacementTag) = (outlineMaterial.Shader, "RenderType");
        (outlineCamera.Transform.Position, outlineCamera.Transform.Rotation, outlineCamera.FieldOfView) = (seen.Position, seen.Rotation, mainCam.FieldOfView);

        var worn = shapes.ConvertAll(static found => (found.Shape, found.Shape.SharedMaterials, found.Worn));
        foreach (var (shape, _, outlined) in worn) shape.SharedMaterials = [outlined];
        outlineCamera.Draw();
        foreach (var (shape, materials, _) in worn) shape.SharedMaterials = materials;
    }

    /// <summary>Only where the shapes are: looking for edges all over the picture would take as long as drawing the scene.</summary>
    void DrawLine()
    {
        if (outlineCamera.Target is not { } picture || FindShapes() is not [_, ..] shapes) return;
        var step = outlineWidth * picture.Height / 1080;
        Line!.Set("_Line", FindColor());
        Line.Set("_Reach", new Vector4(step / picture.Width, step / picture.Height, outlinePower, Solidity));
        foreach (var area in FindAreas(shapes, step * Glow)) RenderPipeline.Copy(picture, null, Line, 0, area);
    }

    /// <summary>Those that touch are one, or lines would lie twice where they do.</summary>
    List<Rect> FindAreas(List<(ModelRenderer Shape, Material Worn)> shapes, float margin)
    {
        var areas = new List<Rect>();
        foreach (var (shape, _) in shapes)
        {
            var area = FindArea(shape.Bounds, margin);
            while (areas.FindIndex(area.Touches) is >= 0 and var i)
            {
                area = area.Including(areas[i]);
                areas.RemoveAt(i);
            }
            areas.Add(area);
        }
        return areas;
    }

    Rect FindArea(in Bounds box, float margin)
    {
        var place = mainCam!.WorldToScreen(box.Center);
        var reach = new Vector2(box.Size.Length() / 2 * Stretch / mainCam.GetVisibleHeight(place.Z) * Screen.Size.Y + margin);
        var middle = new Vector2(place.X, place.Y);
        var (least, most) = (Vector2.Max(middle - reach, Vector2.Zero), Vector2.Min(middle + reach, Screen.Size));
        return new Rect(least, Vector2.Max(most - least, Vector2.Zero));
    }
}
