namespace Kelto;

/// <summary>A moving picture on a screen.</summary>
[Unbuilt]
public sealed class SpineObj : Component
{
    public Puppet? skeletonAnimation => field ??= GetBelow<Puppet>();

    public Camera? spineCamera { get; set; }

    public void Release()
    {
        spineCamera.OrNull()?.Object.Destroy();
        Object.Destroy();
    }
}
