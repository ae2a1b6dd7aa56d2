namespace Kelto;

/// <summary>The pictures of the loading page and what is said to them.</summary>
[LoadedAt(LoadTime.Start)]
public class LoadTextPreset : Preset<LoadTextPreset>
{
    public string text = "", comicFileName = "";
}
