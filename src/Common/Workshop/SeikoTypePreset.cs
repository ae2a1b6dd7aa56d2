namespace Kelto;

/// <summary>Table of draws for accessories.</summary>
[LoadedAt(LoadTime.MainScene)]
public class SeikoTypePreset : DrawPreset<SeikoTypePreset>
{
    public int seikoID, ore;
    public string dailyFreeMultiCount = "";
}
