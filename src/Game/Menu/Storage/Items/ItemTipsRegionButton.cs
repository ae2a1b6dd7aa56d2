/*
 * Fills one row with a source's icon, title, note and stages, and animates its height. Show
 * prepares the row and sets its first state; after that, each tap goes through Open, which flips
 * isOpen and moves height and arrow together.
 */
namespace Kelto;

/// <summary>One source of an item, for example the shop. A tap expands or collapses its list of stages.</summary>
public sealed class ItemTipsRegionButton : Component
{
    const float ClosedHeight = 143, TabHeight = 100, MaxHeight = 505, Seconds = 0.5f;

    [Authored] public Image iCON = null!;
    [Authored] public Text t_title = null!, note = null!;
    [Authored] public Button btn_showTab = null!;
    [Authored] public RectTransform triangle = null!;

    /// <summary>Template for the stages in the list.</summary>
    [Authored] public ItemTipsTab _Helptab = null!;

    Rows<ItemTipsTab>? tabs;
    bool isOpen;

    RectTransform Rect => (RectTransform)Transform;

    public void Show(Sprite icon, string title, string details, List<int> stages)
    {
        (iCON.Sprite, t_title.Value, note.Value) = (icon, title, details);
        (tabs ??= new Rows<ItemTipsTab>(_Helptab)).Clear();
        foreach (var stage in stages) tabs.Add().Show(stage);
        btn_showTab.Clicked = () => Open(!isOpen, Seconds);
        // Ends a resize still running from an earlier tap, which could otherwise overwrite the
        // height set next.
        Tweens.Stop(Rect);
        Open(stages.Count > 0, 0);
    }

    void Open(bool opens, float seconds)
    {
        isOpen = opens;
        // Three stages give 143 + 300 = 443. Four would give 543, so the height stops at 505.
        var height = opens ? MathF.Min(ClosedHeight + TabHeight * tabs!.Count, MaxHeight) : ClosedHeight;
        Rect.ResizeTo(new Vector2(Rect.Width, height), seconds).With(Ease.OutCircular);
        triangle.TurnTo(Angles.ToRotation(new Vector3(0, 0, opens ? -90 : 0)), seconds);
    }
}
