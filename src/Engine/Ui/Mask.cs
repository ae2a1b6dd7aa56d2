namespace Engine;

/// <summary>Shows the children only where the image on the same object is opaque.</summary>
public sealed class Mask : MaskArea
{
    /// <summary>True if the image itself is visible, too.</summary>
    [Authored]
    public bool ShowsPicture
    {
        get;
        set
        {
            field = value;
            Canvas.MarkChanged(Transform);
        }
    } = true;

    public Graphic? Picture => Get<Graphic>();
}
