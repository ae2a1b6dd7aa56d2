namespace Kelto;

/// <summary>What taking something apart gives.</summary>
public class DismantlingPreset : Preset<DismantlingPreset>
{
    public int coin, ore;
}
