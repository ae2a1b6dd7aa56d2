namespace Engine;

/// <summary>Fades what is below it by the opacity of the picture on the same object, which is not seen itself.</summary>
public sealed class AlphaMask : MaskArea
{
    public Graphic? Picture => Get<Graphic>();
}
