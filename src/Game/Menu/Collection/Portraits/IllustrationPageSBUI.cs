/*
 * Supplies PortraitPage with the companion data: weapon groups, sort rules, entries and the call
 * that opens the details. The base class does the filtering, sorting and display.
 */
using static Kelto.WeaponType;

namespace Kelto.MainScene;

/// <summary>Lists all companions, grouped by weapon type.</summary>
public sealed class IllustrationPageSBUI : PortraitPage
{
    /// <summary>
    /// The order matters: the base class selects the first group, Throw, at the start. Companions
    /// with a weapon type outside this list would not appear.
    /// </summary>
    protected override IEnumerable<(Enum, string, Sprite?)> Kinds
        => new[] { Throw, Pole, Short, Heavy, Small }.Select(static type => ((Enum)type, WeaponTypePreset.Instance.GetText(type), GameManager.GetInstance()!.UISystem.GetWeaponTypeSprite(type)));

    protected override (SystemText, Func<CharacterEntry, int>)[] SortRules
        => [(SystemText.Default, static unit => unit.ID), (SystemText.Rarity, static unit => unit.Rarity), (SystemText.Attribute, static unit => (int)unit.Element)];

    /// <summary>
    /// The weapon type serves as the group too, so it is passed twice.
    /// </summary>
    protected override IEnumerable<CharacterEntry> LoadEntries()
    {
        var met = User.IllustrationNetwork.Illustration.SabrelGetList.ToHashSet();
        return SabrelPreset.Instance.Datas.Select(row
            => new CharacterEntry(row.ID, row.name, row.Weapon, row.rarity, row.Weapon, row.Element, row.battle_BImage, met.Contains(row.ID)));
    }

    protected override void OpenDetails(int id) => IllustrationUIControl.GetInstance()!.ShowCharacterInfo(id, setIsSB: true);
}
