namespace Kelto;

/// <summary>Area below a short list. It shows what the player does not own yet, and a link to the workshop.</summary>
public sealed class NotOwnedPreview : Component
{
    [Authored] public Text title = null!;
    [Authored] public Button workshop = null!;

    /// <summary>Template for the silhouette of something that the player does not own.</summary>
    [Authored] public Image shadow = null!;

    readonly LatestLoad pictures = new();
    Rows<Image>? shadows;

    /// <summary>Shows or hides this area, and changes the height of the card list above it to fit.</summary>
    public void SetShown(RectTransform cards, bool isShown)
    {
        if (Object.ActiveSelf == isShown) return;
        Object.ActiveSelf = isShown;
        var change = new Vector2(0, isShown ? Object.Rect.Height : -Object.Rect.Height);
        cards.SizeOffset -= change;
        cards.AnchoredPosition += change / 2;
    }

    public void Show(string text, IEnumerable<Task<Sprite?>> missing)
    {
        title.Value = text;
        pictures.Run(Task.WhenAll(missing), found =>
        {
            (shadows ??= new Rows<Image>(shadow)).Clear();
            foreach (var picture in found) shadows.Add().Sprite = picture;
        }).Forget();
    }
}
