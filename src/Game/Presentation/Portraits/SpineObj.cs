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

    public void Release()
    {
        spineCamera.OrNull()?.Object.Destroy();
        Object.Destroy();
    }
}
