namespace Kelto.DormScene;

/// <summary>Draws a line round a piece of furniture, with all that stands on it.</summary>
public sealed class DormOutline : ShapeOutline
{
    /// <summary>Its colour where something fits, and where it does not.</summary>
    [Authored] public Color colorFits, colorNo;

    public SceneObject? targetObj { get; set; }

    public bool Fits { get; set; } = true;

    protected override void OnStarted() => Follow(Camera.Main!);

    protected override List<(ModelRenderer Shape, Material Worn)> FindShapes()
    {
        if (targetObj == null) return [];
        var shapes = targetObj.GetAllBelow<ModelRenderer>().FindAll(static shape => shape is { Enabled: true, Name: "Root" });
        return shapes.ConvertAll(shape => (shape, outlineMaterial));
    }

    protected override Color FindColor() => Fits ? colorFits : colorNo;
}
