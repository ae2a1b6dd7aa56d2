namespace Kelto.DormScene;

/// <summary>Draws an outline around a furniture item and everything on it.</summary>
public sealed class DormOutline : OutlineRenderer
{
    /// <summary>Color of the outline if the furniture fits at its position.</summary>
    [Authored] public Color colorFits;

    /// <summary>Color of the outline if the furniture does not fit at its position.</summary>
    [Authored] public Color colorBlocked;

    public SceneObject? targetObj { get; set; }

    public bool Fits { get; set; } = true;

    protected override void OnStarted() => Follow(Camera.Main!);

    protected override List<(ModelRenderer Shape, Material Worn)> GetRenderers()
    {
        if (!targetObj.Exists()) return [];
        var shapes = targetObj.GetAllBelow<ModelRenderer>().FindAll(static shape => shape is { Enabled: true, Name: "Root" });
        return shapes.ConvertAll(shape => (shape, outlineMaterial));
    }

    protected override Color GetColor() => Fits ? colorFits : colorBlocked;
}
