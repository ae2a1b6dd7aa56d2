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

    /// <summary>The same shape again behind her, a little toward the light of a place, makes its line.</summary>
    /// <param name="stand">How far from the middle of the screen she stands.</param>
    public void LightFromBehind(Material backlight, float stand)
    {
        var body = GetBelow<PuppetRenderer>()!;
        var line = body.Object.Add<PuppetRenderer>();
        line.SharedMaterial = backlight;
        (line.SortingLayer, line.Order) = (body.SortingLayer, body.Order);
        line.Material!.Set("_Stand", stand / Canvas.Above(Transform)!.Root.Rect.Size.X * 2);
    }

    public void Release()
    {
        spineCamera.OrNull()?.Object.Destroy();
        Object.Destroy();
    }
}
