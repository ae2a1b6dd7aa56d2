namespace Kelto;

/// <summary>Table of the names of weapons and species. Row 0 is used for types without a row.</summary>
[LoadedAt(LoadTime.Login)]
public class CharacterTypePreset : Preset<CharacterTypePreset>
{
    public CharacterType characterType;
    public string text = "";

    public string GetText(CharacterType type) => (Array.Find(Datas, row => row.characterType == type) ?? Find(0))?.text ?? "";
}
