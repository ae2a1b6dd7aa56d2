namespace Engine;

/// <summary>Shows what is below it only where the picture on the same object is solid.</summary>
public sealed class Mask : MaskArea
{
    /// <summary>Whether the picture itself is seen, too.</summary>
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
