namespace Kelto;

/// <summary>Table of the images and texts on the loading screen.</summary>
[LoadedAt(LoadTime.Start)]
public class LoadTextPreset : Preset<LoadTextPreset>
{
    public string text = "", comicFileName = "";
}
