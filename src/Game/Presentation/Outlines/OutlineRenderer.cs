namespace Kelto;

/// <summary>
/// Draws outlines around objects. Before the main camera renders, a second camera renders the objects into a texture. After the main camera has rendered, the
/// outlines of that texture are drawn over the frame.
/// </summary>
public abstract class OutlineRenderer : Component
{
    /// <summary>Width of the glow around the outline, as a multiple of the outline's width.</summary>
    const float GlowWidth = 6;

    /// <summary>Factor for the size of an object's area, because an animation can move parts of it outside its bounds.</summary>
    const float BoundsMargin = 1.3f;

    /// <summary>Camera that renders the outlined objects. It must be on the same object as this component.</summary>
    [Authored] public Camera outlineCamera = null!;

    /// <summary>Material with which the outlined objects are rendered into the texture.</summary>
    [Authored] public Material outlineMaterial = null!;
    [Authored] public Shader lineShader = null!;

    /// <summary>Width of the outline, in pixels at a screen height of 1080.</summary>
    [Authored] public float outlineWidth = 1.5f;
    [Authored] public float outlinePower = 0.6f;

    Camera? mainCam;

    /// <summary>Material that draws the outlines; null before <see cref="Follow"/>.</summary>
    protected Material? Line { get; private set; }

    /// <summary>Opacity (0 to 1) of the color that covers the objects inside their outlines.</summary>
    protected virtual float FillOpacity => 0;

    /// <summary>Sets the main camera.</summary>
    public virtual void Follow(Camera camera)
    {
        (mainCam, Line) = (camera, new Material(lineShader));
        camera.Drawing += RenderObjects;
        camera.Drawn += DrawLine;
    }

    /// <summary>Returns the models that have an outline now, and the material with which each is rendered into the texture.</summary>
    protected abstract List<(ModelRenderer Shape, Material Worn)> GetRenderers();

    /// <summary>Returns the color of the outlines in this frame.</summary>
    protected abstract Color GetColor();

    protected override void OnDestroyed()
    {
        mainCam?.Drawing -= RenderObjects;
        mainCam?.Drawn -= DrawLine;
    }

    void RenderObjects()
    {
        if (GetRenderers() is not [_, ..] shapes) return;
        var (size, view) = (Screen.Size, mainCam!.Transform);
        if (outlineCamera.Target.OrNull() is not { } target || target.Width != (int)size.X || target.Height != (int)size.Y)
        {
            outlineCamera.Target.OrNull()?.Destroy();
            outlineCamera.Target = new RenderTexture("Outlined", (int)size.X, (int)size.Y) { HasMipmaps = true };
        }
        (outlineCamera.Replacement, outlineCamera.ReplacementTag) = (outlineMaterial.Shader, "RenderType");
        (outlineCamera.Transform.Position, outlineCamera.Transform.Rotation, outlineCamera.FieldOfView) = (view.Position, view.Rotation, mainCam.FieldOfView);

        var replaced = shapes.ConvertAll(static renderer => (renderer.Shape, renderer.Shape.SharedMaterials, renderer.Worn));
        foreach (var (shape, _, outlined) in replaced) shape.SharedMaterials = [outlined];
        outlineCamera.Draw();
        foreach (var (shape, materials, _) in replaced) shape.SharedMaterials = materials;
    }

    /// <summary>
    /// Draws the outlines, but only in the screen areas that contain the objects. Searching the whole frame for edges would take as long as rendering the
    /// scene.
    /// </summary>
    void DrawLine()
    {
        if (outlineCamera.Target is not { } picture || GetRenderers() is not [_, ..] shapes) return;
        var step = outlineWidth * picture.Height / 1080;
        Line!.Set("_Line", GetColor());
        Line.Set("_Reach", new Vector4(step / picture.Width, step / picture.Height, outlinePower, FillOpacity));
        foreach (var area in GetAreas(shapes, step * GlowWidth)) RenderPipeline.Copy(picture, null, Line, 0, area);
    }

    /// <summary>Returns the areas on the screen, in pixels. Overlapping areas are combined, because their outlines would be drawn twice.</summary>
    List<Rect> GetAreas(List<(ModelRenderer Shape, Material Worn)> shapes, float margin)
    {
        var areas = new List<Rect>();
        foreach (var (shape, _) in shapes)
        {
            var area = GetArea(shape.Bounds, margin);
            while (areas.FindIndex(area.Touches) is >= 0 and var i)
            {
                area = area.Including(areas[i]);
                areas.RemoveAt(i);
            }
            areas.Add(area);
        }
        return areas;
    }

    Rect GetArea(in Bounds box, float margin)
    {
        var center = mainCam!.WorldToScreen(box.Center);
        var halfSize = new Vector2(box.Size.Length() / 2 * BoundsMargin / mainCam.GetVisibleHeight(center.Z) * Screen.Size.Y + margin);
        var middle = new Vector2(center.X, center.Y);
        var (min, max) = (Vector2.Max(middle - halfSize, Vector2.Zero), Vector2.Min(middle + halfSize, Screen.Size));
        return new Rect(min, Vector2.Max(max - min, Vector2.Zero));
    }
}
