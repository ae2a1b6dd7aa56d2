namespace Kelto;

/// <summary>Table of the attributes that a unit adds when it is used to strengthen another one.</summary>
[LoadedAt(LoadTime.MainScene)]
public class StrengthenPreset : Preset<StrengthenPreset>
{
    public int atk, def, agi, dex;
}
