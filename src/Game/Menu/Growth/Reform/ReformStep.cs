namespace Kelto.MainScene;

/// <summary>One step of a unit's reform, which is a series of permanent upgrades. The step is done, available or locked.</summary>
public sealed class ReformStep : Component
{
    const float LockedAlpha = 0.6f;

    [Authored] public Button button = null!;
    [Authored] public Image btnImage = null!, contentImage = null!;
    [Authored] public Text btnText = null!, titleText = null!, textDescribe = null!;

    /// <summary>Icons of the upgrades from which the player can select one in this reform step. They are hidden when the step is done.</summary>
    [Authored] public Image[] optionIcons = null!;
    [Authored] public GridLayout choices = null!;

    /// <summary>Highlight of the reform step that the player can do next.</summary>
    [Authored] public SceneObject light = null!;
    [Authored] public Sprite defaultSprite = null!, ableSprite = null!, doneSprite = null!;

    readonly LatestLoad picture = new();

    /// <param name="number">Number of the reform step, from 1.</param>
    /// <param name="row">Data of the step; null if the unit has no step with this number.</param>
    public void Show(int number, ReformPreset? row, Sabrel unit, Action open)
    {
        var content = number <= unit.ReformState ? ReformContentsPreset.Instance.Find(unit.ReformContentArray[number - 1]) : null;
        var isNext = row is not null && number == unit.ReformState + 1;
        btnImage.Sprite = content is not null ? doneSprite : isNext ? ableSprite : defaultSprite;
        btnText.Value = content?.name ?? "";
        titleText.Value = row is null ? "" : $"{Tools.GetSystemText(SystemText.Reform)}.{number}";
        List<string> notes = [];
        if (content is not null) notes.Add(ReformTexts.GetStatusTotal(content));
        if (row is not null && GetSlotCount(number) > GetSlotCount(number - 1)) notes.Add("飾品 ＋1");
        if (isNext) notes.Add(Tools.GetSystemText(SystemText.CanReform));
        if (isNext) notes.Add(CanPay(row!) ? $"<color={ReformTexts.Better}>材料齊了</color>" : "材料還不夠");
        else if (content is null)
            notes.Add(row is null ? Tools.GetSystemText(SystemText.NotOpen) : string.Format(Tools.GetSystemText(SystemText.UnlockPreStep), number - 1));
        textDescribe.Value = string.Join('\n', notes);
        ShowChoices(content is null && row is not null ? ReformContentsPreset.Instance.GetReformContentsPresetsByIDArray(row.contents) : [], isNext);
        button.Interactable = content is not null || isNext;
        light.ActiveSelf = isNext;
        button.Clicked = open;
        contentImage.Object.ActiveSelf = content is not null;
        if (content is not null)
            picture.Run(ReformContentsPreset.Instance.GetIconSprite(content.ID), sprite => contentImage.Sprite = sprite).Forget();
        else picture.Cancel();
    }

    void ShowChoices(ReformContentsPreset[] rows, bool isNext)
    {
        choices.Object.ActiveSelf = rows.Length > 0;
        choices.Columns = rows.Length > 4 ? 3 : 2;
        foreach (var (index, icon) in optionIcons.Index())
        {
            icon.Object.ActiveSelf = index < rows.Length;
            if (index >= rows.Length) continue;
            icon.Sprite = GameManager.GetInstance()!.UISystem.GetRefromSprite(rows[index].icon);
            icon.Alpha = isNext ? 1 : LockedAlpha;
        }
    }

    /// <summary>Returns the number of accessory slots of a unit after this number of reform steps.</summary>
    static int GetSlotCount(int steps) => new Sabrel { ReformState = steps }.AccessoryUnlockedSlotCount;

    static bool CanPay(ReformPreset row)
    {
        var items = User.ItemNetwork;
        return Tools.GetCurrencyCount(Currency.Coin) >= row.coin
            && row.material.Zip(row.quantity).All(cost => cost.First == 0 || items.GetItemQuantity(cost.First) >= cost.Second);
    }
}
