namespace Kelto.SpaScene;

/// <summary>Card of a slot in the spa: the unit that rests there, and the remaining time of its rest.</summary>
public sealed class SpaSlotCard : Component
{
    const float RestHeight = 34;

    /// <summary>Size of the card for an unlocked slot, in UI units before scaling.</summary>
    static readonly Vector2 wide = new(276, 360);

    /// <summary>Size of the card for a locked slot, in UI units before scaling.</summary>
    static readonly Vector2 narrow = new(150, 360);

    static readonly Color resting = Color.White, rested = new(0.63f, 0.87f, 0.78f);

    [Authored] public CharacterSlot card = null!;

    /// <summary>Steaming bowl on the card. It is visible until the unit has recovered.</summary>
    [Authored] public SceneObject bowl = null!;
    [Authored] public Text restText = null!;

    /// <summary>Images for free slots. They alternate, so that neighboring cards look different.</summary>
    [Authored] public Sprite[] decorations = null!;
    [Authored] public Image decoration = null!;

    Sabrel? guest;
    bool isClosed;

    Vector2 Size => isClosed ? narrow : wide;

    public void SetDecoration(int index) => decoration.Sprite = decorations[index % decorations.Length];

    /// <summary>Scales the cards of a row so that together they fill the width. Cards of locked slots are narrower than the others.</summary>
    /// <param name="width">Width of the row, in UI units.</param>
    /// <param name="largest">Maximum scale of the cards.</param>
    public static void Fit(IReadOnlyList<SpaSlotCard> row, float width, float largest)
    {
        var scale = MathF.Min(width / row.Sum(static slotCard => slotCard.Size.X), largest);
        foreach (var slotCard in row)
        {
            (((RectTransform)slotCard.card.Transform).Size, slotCard.card.Transform.LocalScale) = (slotCard.Size, new Vector3(scale, scale, 1));
            ((RectTransform)slotCard.Transform).Size = slotCard.Size * scale + new Vector2(0, RestHeight);
        }
    }

    /// <summary>Shows the content of a slot.</summary>
    /// <param name="unit">Unit in this slot; null for a free or locked slot.</param>
    public void Show(Sabrel? unit, bool isLocked)
    {
        (guest, isClosed) = (unit, isLocked);
        var row = unit is null ? null : SabrelPreset.Instance.Find(unit.PresetID);
        card.SetSlotShowInfoActive(row is not null);
        card.SetSpaSBImage(row?.ID ?? 0).Forget();
        card.SetAddIcon(row is null && !isLocked);
        card.SetSpaLock(isLocked);
        card.SetLock(unit?.Lock ?? false);
        if (row is not null && unit is not null)
        {
            card.SetSBName(row.name);
            card.SetLevel(unit.Level);
            card.SetRelationShip(unit.Favorability);
            card.SetWeaponTypeIcon(row.ID);
        }
        ShowRest();
    }

    public void ShowRest()
    {
        restText.Object.ActiveSelf = guest is not null;
        bowl.ActiveSelf = guest?.Fatigue > 0;
        if (guest is null) return;
        card.SetFatigueValue(guest.Fatigue);
        card.SetDeadState(guest.DeadState);
        var remaining = Tools.GetSpaRest(guest);
        (restText.Value, restText.Color) = remaining > TimeSpan.Zero ? (Tools.GetTimeText(remaining), resting) : ("歇夠了", rested);
    }
}
