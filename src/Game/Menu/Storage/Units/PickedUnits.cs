namespace Kelto.MainScene;

/// <summary>Who is picked from the list, each in her place.</summary>
public sealed class PickedUnits : Component
{
    /// <summary>Stands where the places go.</summary>
    [Authored] public PickedUnit place = null!;

    [Authored] public SceneObject power = null!;
    [Authored] public Text powerText = null!;

    readonly List<Sabrel> picks = [];
    Rows<PickedUnit>? places;

    /// <param name="count">How many places there are.</param>
    /// <param name="isTeam">Whether they are to fight together.</param>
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
