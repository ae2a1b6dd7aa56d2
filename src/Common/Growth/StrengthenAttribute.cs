namespace Kelto.Networking;

/// <summary>What strengthening adds to the attributes of a unit. To strengthen a unit, the player uses up other units.</summary>
public class StrengthenAttribute
{
    public int atk, def, agi, dex;

    public int TotalValue => atk + def + agi + dex;

    public static StrengthenAttribute operator +(StrengthenAttribute a, StrengthenAttribute b)
        => new() { atk = a.atk + b.atk, def = a.def + b.def, agi = a.agi + b.agi, dex = a.dex + b.dex };
}
