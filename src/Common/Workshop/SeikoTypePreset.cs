namespace Kelto;

/// <summary>Table of the draws in which the player receives a random accessory.</summary>
[LoadedAt(LoadTime.MainScene)]
public class SeikoTypePreset : DrawPreset<SeikoTypePreset>
{
    public int seikoID, ore;
    public string dailyFreeMultiCount = "";
}
