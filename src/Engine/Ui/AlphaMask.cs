namespace Engine;

/// <summary>Multiplies the opacity of all children with that of the image on the same object. The image itself is invisible.</summary>
public sealed class AlphaMask : MaskArea
{
    public Graphic? Picture => Get<Graphic>();
}
