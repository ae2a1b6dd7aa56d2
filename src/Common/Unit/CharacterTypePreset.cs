namespace Kelto;

/// <summary>How the kinds of units and creatures are named. Row 0 stands in for a kind without a row.</summary>
[LoadedAt(LoadTime.Login)]
public class CharacterTypePreset : Preset<CharacterTypePreset>
{
    public CharacterType characterType;
    public string text = "";

    public string GetText(CharacterType type) => (Array.Find(Datas, row => row.characterType == type) ?? Find(0))?.text ?? "";
}
