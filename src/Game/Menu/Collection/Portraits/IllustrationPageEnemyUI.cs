namespace Kelto.MainScene;

/// <summary>Lists all enemies, grouped by kind.</summary>
public sealed class IllustrationPageEnemyUI : PortraitPage
{
    protected override IEnumerable<(Enum, string, Sprite?)> Kinds
        => Enum.GetValues<CharacterType>().Where(static type => type >= CharacterType.Creature).Select(static type => ((Enum)type, CharacterTypePreset.Instance.GetText(type), (Sprite?)null));

    protected override (SystemText, Func<Portrait, int>)[] Rules
        => [(SystemText.Default, static foe => foe.ID), (SystemText.WeaponType, static foe => (int)foe.Weapon), (SystemText.Attribute, static foe => (int)foe.Element)];

    protected override IEnumerable<Portrait> ReadAll()
    {
        var met = User.IllustrationNetwork.Illustration.EnemyMet.ToHashSet();
        return EnemyPreset.Instance.Datas.Select(row
            => new Portrait(row.ID, row.name, row.Kind, 0, row.Weapon, row.Element, row.cg, met.Contains(row.ID)));
    }

    protected override void Open(int id) => IllustrationUIControl.GetInstance()!.ShowCharacterInfo(id, setIsSB: false);
}
