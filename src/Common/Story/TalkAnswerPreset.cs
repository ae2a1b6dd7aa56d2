namespace Kelto;

/// <summary>What one says to another at home, and what she hears.</summary>
[LoadedAt(LoadTime.MainScene)]
public class TalkAnswerPreset : Preset<TalkAnswerPreset>
{
    public int characterPresetID;
    public string line = "";
    public int answererPresetID;
    public string answer = "";
}
