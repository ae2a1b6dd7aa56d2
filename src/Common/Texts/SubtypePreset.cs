namespace Kelto;

/// <summary>The names of the kinds of gifts.</summary>
public class SubtypePreset : Preset<SubtypePreset>
{
    public string name = "";
}
