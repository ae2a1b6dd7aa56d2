namespace Kelto;

/// <summary>Table of the names of gift types.</summary>
[LoadedAt(LoadTime.MainScene)]
public class SubtypePreset : Preset<SubtypePreset>
{
    public string name = "";
}
