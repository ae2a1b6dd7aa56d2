namespace Kelto;

/// <summary>What a unit adds to the attributes of the one that it strengthens.</summary>
public class StrengthenPreset : Preset<StrengthenPreset>
{
    public int atk, def, agi, dex;
}
