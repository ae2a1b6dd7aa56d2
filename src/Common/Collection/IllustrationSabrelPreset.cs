namespace Kelto;

/// <summary>What the collection tells of a unit; the key is the unit's.</summary>
[LoadedAt(LoadTime.MainScene)]
public class IllustrationSabrelPreset : Preset<IllustrationSabrelPreset>
{
    public string holder = "", holdingType = "", history = "", likeIntro = "", dislikeIntro = "";
}
