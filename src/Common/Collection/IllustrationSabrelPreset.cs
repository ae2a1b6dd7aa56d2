namespace Kelto;

/// <summary>Table of the collection's texts about units. The ID is that of the unit.</summary>
[LoadedAt(LoadTime.MainScene)]
public class IllustrationSabrelPreset : Preset<IllustrationSabrelPreset>
{
    public string holder = "", holdingType = "", history = "", likeIntro = "", dislikeIntro = "";
}
