namespace Kelto;

/// <summary>What taking something apart gives.</summary>
[LoadedAt(LoadTime.MainScene)]
public class DismantlingPreset : Preset<DismantlingPreset>
{
    public int coin, ore;
}
