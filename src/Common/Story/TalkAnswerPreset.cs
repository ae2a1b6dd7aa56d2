namespace Kelto;

/// <summary>Table of conversations between two units in the dormitory: a line and its answer.</summary>
[LoadedAt(LoadTime.MainScene)]
public class TalkAnswerPreset : Preset<TalkAnswerPreset>
{
    public int characterPresetID;
    public string line = "";
    public int answererPresetID;
    public string answer = "";
}
