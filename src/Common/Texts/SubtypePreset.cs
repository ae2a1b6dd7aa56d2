namespace Kelto;

/// <summary>The names of the kinds of gifts.</summary>
[LoadedAt(LoadTime.MainScene)]
public class SubtypePreset : Preset<SubtypePreset>
{
    public string name = "";
}
