namespace Server;

// Accessories of units, and what the player gets for dismantling.
public sealed partial class Account
{
    internal void Unequip(Sabrel unit, int slot)
    {
        if (Accessories.TryGetValue(unit.AccessoryArray[slot], out var accessory)) accessory.SabrelID = 0;
        unit.AccessoryArray[slot] = 0;
    }

    internal void GiveDismantlingRewards(int dismantling)
    {
        var yield = Row<DismantlingPreset>(dismantling);
        AddCurrency(Currency.Coin, yield.coin);
        AddCurrency(Currency.Ore, yield.ore);
    }

    /// <summary>Returns true if a unit is in use: as the secretary (the unit on the main screen), or in a team, dormitory room, spa or errand.</summary>
    internal bool IsBusy(Sabrel unit)
        => Player.SecretaryID == unit.ID || Player.TeamUsedSBs.Contains(unit.ID) || Player.DormUsedSBs.Contains(unit.ID)
            || Spa.Values.Any(room => room.SBID == unit.ID) || Errands.Values.Any(errand => errand.SBIDs.Contains(unit.ID));
}
