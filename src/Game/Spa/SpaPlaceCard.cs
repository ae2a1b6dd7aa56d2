namespace Kelto.SpaScene;

/// <summary>A place in the spa with whoever rests there, and how long she still needs.</summary>
public sealed class SpaPlaceCard : Component
{
    static readonly Color resting = Color.White, rested = new(0.63f, 0.87f, 0.78f);

    [Authored] public CharacterSlot card = null!;

    /// <summary>Steams until she has rested.</summary>
    [Authored] public SceneObject bowl = null!;
    [Authored] public Text restText = null!;

    /// <summary>What waits in free places, and which cats sit in closed ones. Places side by side differ.</summary>
    [Authored] public Sprite[] things = null!, cats = null!;
    [Authored] public Image thing = null!, cat = null!;

    Sabrel? guest;

    public void Furnish(int place) => (thing.Sprite, cat.Sprite) = (things[place % things.Length], cats[place % cats.Length]);

    /// <param name="unit">Null for a free place.</param>
    public void Show(Sabrel? unit, bool isLocked)
    {
        guest = unit;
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
        var left = Tools.GetSpaRest(guest);
        (restText.Value, restText.Color) = left > TimeSpan.Zero ? (Tools.GetTimeText(left), resting) : ("歇夠了", rested);
    }
}
