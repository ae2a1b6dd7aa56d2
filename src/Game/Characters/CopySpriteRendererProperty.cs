namespace Kelto;

public enum RendererProperty { ColorAlpha }

/// <summary>Copies the opacity of a sprite to the texts and images that belong to it, so that they fade together. Nothing in the game uses it.</summary>
public sealed class CopySpriteRendererProperty : Component
{
    [Authored] public SpriteRenderer sourceRenderer = null!;
    [Authored] public List<RendererProperty> rendererProperties = [];
    [Authored(Optional = true)] public List<Text> targetTexts = [];
    [Authored(Optional = true)] public List<TextPlus> targetTextPlus = [];
    [Authored(Optional = true)] public List<Image> targetImages = [];

    protected override void OnCreated() => CopyProperties();

    // Copy the opacity at the end of the frame. Until then, other code may still change the opacity of the sprite.
    protected override void OnLateUpdate() => CopyProperties();

    public void CopyProperties()
    {
        if (rendererProperties.Contains(RendererProperty.ColorAlpha)) CopyColorAlpha();
    }

    public void CopyColorAlpha()
    {
        var alpha = sourceRenderer.Color.A;
        foreach (var text in targetTexts) text.Color = text.Color with { A = alpha };
        foreach (var text in targetTextPlus)
        {
            text.color1 = text.color1 with { A = alpha };
            text.color2 = text.color2 with { A = alpha };
            text.outlineColor = text.outlineColor with { A = alpha };
        }
        foreach (var image in targetImages) image.Color = image.Color with { A = alpha };
    }
}
