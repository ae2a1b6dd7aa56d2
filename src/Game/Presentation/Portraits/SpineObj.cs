namespace Kelto;

/// <summary>The living picture of a unit on a screen.</summary>
public sealed class SpineObj : Component
{
    public Puppet skeletionAnimation => field ??= GetBelow<Puppet>()!;

    /// <summary>What draws it into its image; null where it is drawn directly.</summary>
    public Camera? spineCamera { get; internal set; }

    public void SetSortOrder(int i_order)
    {
        foreach (var renderer in GetAllBelow<PuppetRenderer>()) (renderer.SortingLayer, renderer.Order) = ("UI", i_order);
    }

    public void SetSkeletonColor(Color color) => skeletionAnimation.Color = color;

    public void SetSkeletonAlpha(float i_alpha) => skeletionAnimation.Alpha = i_alpha;

    /// <summary>Where her eyes are, as seen from a place.</summary>
    public Vector3 EyesFrom(Transform place)
    {
        var eyes = GetAllBelow<PuppetPart>(withInactive: true).First(static part => part.Object.Name == "eyes-open");
        return place.ToLocal(eyes.Transform.ToWorld(new Vector3(eyes.Offset, 0)));
    }

    /// <summary>The light in which an image shows her is kinder to her face, and so has to know where that is.</summary>
    public void LightFace(RawImage? image)
    {
        if (image?.Material is not { } light) return;
        var size = image.Rect.Size;
        var eyes = EyesFrom(spineCamera!.Transform) / (2 * spineCamera.OrthographicSize) * size.Y;
        image.Material = light.Copy();
        image.Material.Set("_Face", new Vector4(0.5f + eyes.X / size.X, 0.5f - eyes.Y / size.Y, 0, 0));
    }

    public void Release()
    {
        spineCamera.OrNull()?.Object.Destroy();
        Object.Destroy();
    }
}
