namespace Kelto.MainScene;

/// <summary>Row of numbered slots with the units that the player has selected in the list.</summary>
public sealed class PickedUnits : Component
{
    /// <summary>Template for the slots.</summary>
    [Authored] public PickedUnit place = null!;

    [Authored] public SceneObject power = null!;
    [Authored] public Text powerText = null!;

    readonly List<Sabrel> picks = [];
    Rows<PickedUnit>? places;

    /// <param name="count">Number of slots.</param>
    /// <param name="isTeam">True to show the total combat value of the selected units.</param>
    public void Show(int count, IEnumerable<CharacterSlot> cards, bool isTeam)
    {
        places ??= new Rows<PickedUnit>(place);
        places.Clear();
        for (var number = 1; number <= count; number++) places.Add().Show(number, null);
        picks.Clear();
        foreach (var card in cards)
        {
            if (!card.IsSelected || card.SelectedIndex < 1 || card.SelectedIndex > count) continue;
            var unit = User.SabrelNetwork.SabrelDict[card.ID];
            places[card.SelectedIndex - 1].Show(card.SelectedIndex, unit);
            picks.Add(unit);
        }
        power.ActiveSelf = isTeam;
        if (isTeam) powerText.Value = $"{picks.Sum(Tools.GetCombatValue)}";
    }
}
