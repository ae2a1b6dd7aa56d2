using System.Xml.Linq;
using Baker.Models;
using Kelto;

namespace Baker.Characters;

/// <summary>A companion with her skins: in battle, at home, in her bathrobe, and in other outfits.</summary>
sealed class Heroine : Look
{
    /// <summary>Number of the companion. It becomes a part of the keys of her records: the key for number 1 is "C_01_00001_01".</summary>
    public int Number { get; set; }

    public Personality Personality { get; set; }

    /// <summary>Name of her own animations in the dormitory. Null to use the animations that all companions with her personality share.</summary>
    public string? Home { get; set; }

    /// <summary>Her second outfit for battles; null for none. "snow" stands for the model "luo-hanting_snow".</summary>
    public string? Outfit { get; set; }

    /// <summary>Returns the records of all skins by their keys.</summary>
    /// <param name="looks">Elements of further skins, with only the attributes that differ. Skins whose key begins with "C_04_" are for the dormitory.</param>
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

    object InBattle(string model) => ToRecord(model, Animator ?? Kind);

    object AtHome(string model) => ToRecord(model, Kind, $"{Home ?? $"Dorm{Personality}"}.controller", isArmed: false);
}
