/*
 * Supplies PortraitPage with the enemy data: groups, sort rules, entries and the call that opens
 * the details. The base class does the filtering, sorting and display.
 */
namespace Kelto.MainScene;

/// <summary>Lists all enemies, grouped by kind.</summary>
public sealed class IllustrationPageEnemyUI : PortraitPage
{
    /// <summary>
    /// Types below Creature get no button, and the base class therefore leaves out enemies of those
    /// types. The groups have no icon.
    /// </summary>
    protected override IEnumerable<(Enum, string, Sprite?)> Kinds
        => Enum.GetValues<CharacterType>().Where(static type => type >= CharacterType.Creature).Select(static type => ((Enum)type, CharacterTypePreset.Instance.GetText(type), (Sprite?)null));

    protected override (SystemText, Func<CharacterEntry, int>)[] SortRules
        => [(SystemText.Default, static enemy => enemy.ID), (SystemText.WeaponType, static enemy => (int)enemy.Weapon), (SystemText.Attribute, static enemy => (int)enemy.Element)];

    /// <summary>
    /// Rarity is 0 because no sort rule here reads it.
    /// </summary>
    protected override IEnumerable<CharacterEntry> LoadEntries()
    {
        var met = User.IllustrationNetwork.Illustration.EnemyMet.ToHashSet();
        return EnemyPreset.Instance.Datas.Select(row
            => new CharacterEntry(row.ID, row.name, row.Kind, 0, row.Weapon, row.Element, row.cg, met.Contains(row.ID)));
    }

    protected override void OpenDetails(int id) => IllustrationUIControl.GetInstance()!.ShowCharacterInfo(id, setIsSB: false);
}
