using System.Xml.Linq;
using Baker.Models;
using Kelto;

namespace Baker.Characters;

/// <summary>A woman in her looks: in battle, at home, in her bathrobe, and in what else she fights.</summary>
sealed class Heroine : Look
{
    /// <summary>That of her row.</summary>
    public int Number { get; set; }

    public Personality Personality { get; set; }

    /// <summary>Her movements at home, if not those of everybody with her personality.</summary>
    public string? Home { get; set; }

    /// <summary>What else she can wear in battle: "snow" is the dress "luo-hanting_snow".</summary>
    public string? Outfit { get; set; }

    /// <param name="looks">Further ones, each with what is different in it; those whose key begins with "C_04_" at home.</param>
    public IEnumerable<KeyValuePair<string, object>> MakeRecords(IEnumerable<XElement> looks)
    {
        var atHome = $"C_04_{Number:00000}_";
        var records = new Dictionary<string, object> { [$"C_01_{Number:00000}_01"] = InBattle(Figure), [atHome + "01"] = AtHome(Figure), [atHome + "02"] = AtHome(Figure + "_bath") };
        if (Outfit is not null) records[$"C_01_{Number:00000}_02"] = InBattle($"{Figure}_{Outfit}");
        foreach (var line in looks)
        {
            var look = AttributeReader.SetProperties((Heroine)MemberwiseClone(), line);
            records[look.Key] = look.Key.StartsWith(atHome, StringComparison.Ordinal) ? look.AtHome(look.Figure) : look.InBattle(look.Figure);
        }
        return records;
    }

    object InBattle(string figure) => ToRecord(figure, Animator ?? Kind);

    object AtHome(string figure) => ToRecord(figure, Kind, $"{Home ?? $"Dorm{Personality}"}.controller", isArmed: false);
}
