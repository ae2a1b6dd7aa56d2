namespace Kelto;

/// <summary>What a unit adds to the attributes of the one that it strengthens.</summary>
[LoadedAt(LoadTime.MainScene)]
public class StrengthenPreset : Preset<StrengthenPreset>
{
    public int atk, def, agi, dex;
}
