namespace Kelto.MainScene;

/// <summary>A step of a unit's reform: a tally that is done, next, or still locked.</summary>
public sealed class ReformStep : Component
{
    const float Locked = 0.55f;

    /// <summary>Where the words stand: below a picture, or alone.</summary>
    const float Below = 24, Alone = 66;

    [Authored] public Button button = null!;
    [Authored] public Image btnImage = null!, contentImage = null!;
    [Authored] public Text btnText = null!, titleText = null!, textDescribe = null!;
    [Authored] public Sprite defaultSprite = null!, ableSprite = null!, doneSprite = null!;

    readonly Latest picture = new();

    /// <param name="number">From 1.</param>
    /// <param name="row">Null where the unit has no such step.</param>
    public void Show(int number, ReformPreset? row, Sabrel unit, Action open)
    {
        var content = number <= unit.ReformState ? ReformContentsPreset.Instance.Find(unit.ReformContentArray[number - 1]) : null;
        var isNext = row is not null && number == unit.ReformState + 1;
        btnImage.Sprite = content is not null ? doneSprite : isNext ? ableSprite : defaultSprite;
        btnText.Value = content?.name ?? (row is null ? Tools.GetSystemText(SystemText.NotOpen) : isNext ? Tools.GetSystemText(SystemText.CanReform)
            : string.Format(Tools.GetSystemText(SystemText.UnlockPreStep), number - 1));
        titleText.Value = row is null ? "" : $"{Tools.GetSystemText(SystemText.Reform)}.{number}";
        textDescribe.Value = content is null ? "" : ReformTexts.GetStatusTotal(content);
        button.Interactable = content is not null || isNext;
        btnText.Alpha = button.Interactable ? 1 : Locked;
        btnText.Rect.AnchoredPosition = new Vector2(0, content is null ? Alone : Below);
        button.Clicked = open;
        contentImage.Object.ActiveSelf = content is not null;
        if (content is not null) picture.Take(ReformContentsPreset.Instance.GetIconSprite(content.ID), sprite => contentImage.Sprite = sprite).Forget();
        else picture.Drop();
    }
}
