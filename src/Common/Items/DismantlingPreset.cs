namespace Kelto;

/// <summary>Table of the items that dismantling an accessory or unit gives.</summary>
[LoadedAt(LoadTime.MainScene)]
public class DismantlingPreset : Preset<DismantlingPreset>
{
    public int coin, ore;
}
