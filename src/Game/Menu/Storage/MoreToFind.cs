namespace Kelto;

/// <summary>Tells a player who has few of something yet what else there is, and where it comes from.</summary>
public sealed class MoreToFind : Component
{
    [Authored] public Text title = null!;
    [Authored] public Button workshop = null!;

    /// <summary>What she does not have, as a shadow.</summary>
    [Authored] public Image shadow = null!;

    readonly Latest pictures = new();
    Rows<Image>? shadows;

    /// <summary>Takes its room from the cards above it, or gives it back.</summary>
    public void StandBelow(RectTransform cards, bool isShown)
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
        pictures.Take(Task.WhenAll(missing), found =>
        {
            (shadows ??= new Rows<Image>(shadow)).Clear();
            foreach (var picture in found) shadows.Add().Sprite = picture;
        }).Forget();
    }
}
