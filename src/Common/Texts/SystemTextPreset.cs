namespace Kelto;

/// <summary>Every text of the system; the keys are those of <see cref="SystemText"/>.</summary>
[LoadedAt(LoadTime.Start)]
public class SystemTextPreset : Preset<SystemTextPreset>
{
    public string text = "";
}
