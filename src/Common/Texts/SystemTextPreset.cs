namespace Kelto;

/// <summary>Table of UI texts. The ID is the value of <see cref="SystemText"/>.</summary>
[LoadedAt(LoadTime.Start)]
public class SystemTextPreset : Preset<SystemTextPreset>
{
    public string text = "";
}
