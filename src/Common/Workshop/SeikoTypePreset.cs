namespace Kelto;

/// <summary>The draws that give accessories.</summary>
[LoadedAt(LoadTime.MainScene)]
public class SeikoTypePreset : DrawPreset<SeikoTypePreset>
{
    public int seikoID, ore;
    public string dailyFreeMultiCount = "";
}
