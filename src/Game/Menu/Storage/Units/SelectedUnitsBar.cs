namespace Kelto.MainScene;

/// <summary>Row of numbered slots with the units that the player has selected in the list.</summary>
public sealed class SelectedUnitsBar : Component
{
    /// <summary>Template for the slots.</summary>
    [Authored] public SelectedUnitSlot slotTemplate = null!;

    [Authored] public SceneObject power = null!;
    [Authored] public Text powerText = null!;

    readonly List<Sabrel> selectedUnits = [];
    Rows<SelectedUnitSlot>? slots;

    /// <param name="count">Number of slots.</param>
    /// <param name="isTeam">True to show the total combat value of the selected units.</param>
    public void Show(int count, IEnumerable<CharacterSlot> cards, bool isTeam)
    {
        slots ??= new Rows<SelectedUnitSlot>(slotTemplate);
        slots.Clear();
        for (var number = 1; number <= count; number++) slots.Add().Show(number, null);
        selectedUnits.Clear();
        foreach (var card in cards)
        {
            if (!card.IsSelected || card.SelectedIndex < 1 || card.SelectedIndex > count) continue;
            var unit = User.SabrelNetwork.SabrelDict[card.ID];
            slots[card.SelectedIndex - 1].Show(card.SelectedIndex, unit);
            selectedUnits.Add(unit);
        }
        power.ActiveSelf = isTeam;
        if (isTeam) powerText.Value = $"{selectedUnits.Sum(Tools.GetCombatValue)}";
    }
}
