using System.Xml.Linq;
using Baker.Models;
using Kelto;

namespace Baker.Characters;

/// <summary>A companion with her skins: in battle, at home, in her bathrobe, and in other outfits.</summary>
sealed class Heroine : Look
{
    /// <summary>Number of the companion. It is part of the keys of the companion's records: the key for number 1 is "C_01_00001_01".</summary>
    public int Number { get; set; }

    public Personality Personality { get; set; }

    /// <summary>
    /// Name of the companion's own animations in the dormitory. Null to use the animations that all companions with the same personality share.
    /// </summary>
    public string? Home { get; set; }

    /// <summary>
    /// Name of the companion's second outfit for battles; null for none. With the outfit "snow", the companion "luo-hanting" uses the model "luo-hanting_snow".
    /// </summary>
    public string? Outfit { get; set; }

    /// <summary>Returns the records of all skins by their keys.</summary>
    /// <param name="looks">
    /// XML elements of further skins. Each has only the attributes that differ from the companion's usual values. Skins whose key begins with "C_04_" are for
    /// the dormitory.
    /// </param>
    public IEnumerable<KeyValuePair<string, object>> MakeRecords(IEnumerable<XElement> looks)
    {
        var atHome = $"C_04_{Number:00000}_";
        var other = (Heroine)MemberwiseClone();
        other.Loose = "";
        var records = new Dictionary<string, object> { [$"C_01_{Number:00000}_01"] = InBattle(Figure), [atHome + "01"] = other.AtHome(Figure), [atHome + "02"] = other.AtHome(Figure + "_bath") };
        if (Outfit is not null) records[$"C_01_{Number:00000}_02"] = other.InBattle($"{Figure}_{Outfit}");
        foreach (var line in looks)
        {
            var look = AttributeReader.SetProperties((Heroine)other.MemberwiseClone(), line);
            records[look.Key] = look.Key.StartsWith(atHome, StringComparison.Ordinal) ? look.AtHome(look.Figure) : look.InBattle(look.Figure);
        }
        return records;
    }

    object InBattle(string model) => ToRecord(model, Animator ?? Kind);

    object AtHome(string model) => ToRecord(model, Kind, $"{Home ?? $"Dorm{Personality}"}.controller", isArmed: false);
}
