namespace Kelto.MainScene;

/// <summary>Shows how many entries the player has collected, as a number and a percentage. A picture of the moon rises with the percentage.</summary>
public sealed class CollectionProgress : Component
{
    const float MoonSeconds = 0.5f, LowestMoonY = -68;

    [Authored] public RectTransform moon = null!;
    [Authored] public Text collectionPercentText = null!, collectionCountText = null!;

    public void SetCollectionText(int iGet, int iTotal)
    {
        var percent = iTotal == 0 ? 0 : iGet * 100 / iTotal;
        (collectionPercentText.Value, collectionCountText.Value) = ($"{percent}%", $"{iGet}/{iTotal}");
        moon.SlideTo(new Vector2(0, LowestMoonY + percent), MoonSeconds).With(Ease.InOutCubic);
    }
}
