namespace Server;

// Prices and rewards. All payments and gifts use these methods.
public sealed partial class Account
{
    const int MaxAmount = 999_999_999;

    internal int CountOf(int item) => Items.GetValueOrDefault(item)?.Quantity ?? 0;

    internal void Pay(SpoilType type, int id, long amount, SBErrorCode error = Currency_Not_Enough)
    {
        if (type == SpoilType.Currency) Pay((Currency)id, amount, error);
        else PayItem(id, amount, error);
    }

    /// <summary>Takes a currency from the player. Free crystals are spent before paid ones.</summary>
    /// <param name="error">Error for the client if the player does not have enough.</param>
    internal void Pay(Currency currency, long amount, SBErrorCode error = Currency_Not_Enough)
    {
        if (currency == Currency.Free || amount == 0) return;
        if (amount < 0) throw new Rejection(Parameter_Error);
        if (currency == Currency.Crystal && amount > Player.Crystal)
        {
            Pay(Currency.Crystal_Paid, amount - Player.Crystal, error);
            amount = Player.Crystal;
        }
        ref var balance = ref BalanceOf(currency);
        if (balance < amount) throw new Rejection(error);
        balance -= (int)amount;
    }

    internal void PayItem(int id, long amount, SBErrorCode error = Item_Quantity_Not_Enough)
    {
        if (amount < 0) throw new Rejection(Parameter_Error);
        if (CountOf(id) < amount) throw new Rejection(error);
        if (amount > 0 && (Items[id].Quantity -= (int)amount) == 0) Items.Remove(id);
    }

    /// <summary>Takes several items from the player. Each quantity belongs to the item ID at the same index.</summary>
    /// <param name="error">Error for the client if the player does not have enough.</param>
    internal void PayItems(int[] items, int[] quantities, SBErrorCode error)
    {
        foreach (var (item, quantity) in items.Zip(quantities))
            if (item != 0) PayItem(item, quantity, error);
    }

    /// <summary>Gives rewards to the player. Rewards for which the storage has no room come by mail, which names the storage that is full.</summary>
    internal void Give(IEnumerable<Spoil> rewards)
    {
        var surplus = new List<Spoil>();
        foreach (var reward in rewards)
        {
            if (ExceedsMaximum(reward) || CheckStorage([reward]) != Success) surplus.Add(reward);
            else Receive(reward);
        }
        foreach (var gifts in surplus.GroupBy(reward => reward.spoilType == SpoilType.Accessory ? SystemMail.AccessoriesFull : SystemMail.NoRoom))
            Send(gifts.Key, [.. gifts]);
    }

    internal void Give(Spoil reward) => Give([reward]);

    void Receive(Spoil reward)
    {
        switch (reward.spoilType)
        {
            case SpoilType.Currency:
                AddCurrency((Currency)reward.spoilID, reward.quantity);
                break;
            case SpoilType.Sabrel:
                for (var i = 0; i < reward.quantity; i++) GiveUnit(reward.spoilID);
                break;
            case SpoilType.Accessory:
                for (var i = 0; i < reward.quantity; i++) GiveAccessory(reward.spoilID);
                break;
            case SpoilType.Furniture:
                GiveFurniture(reward.spoilID, reward.quantity);
                break;
            case SpoilType.PassExp:
                GivePassExp(reward.quantity);
                break;
            case SpoilType.System when reward.spoilID == (int)Spoil_SystemSubType.IncreaseArmorySlot:
                GiveItem(ConstData.ARMORYSLOT_ITEM_ID, reward.quantity);
                break;
            case SpoilType.System when reward.spoilID == (int)Spoil_SystemSubType.IncreaseAccessorySlot:
                GiveItem(ConstData.ACCESSORYSLOT_ITEM_ID, reward.quantity);
                break;
            default:
                GiveItem(reward.spoilID, reward.quantity);
                break;
        }
    }

    internal void AddCurrency(Currency currency, int amount)
    {
        ref var balance = ref BalanceOf(currency);
        balance = (int)Math.Min((long)balance + amount, MaxAmount);
    }

    /// <summary>
    /// Returns whether units and accessories fit into the storage, and if not, which storage is full. A unit that the player already has needs no space.
    /// </summary>
    internal SBErrorCode CheckStorage(IEnumerable<Spoil> rewards)
    {
        var all = rewards.ToList();
        var units = all.Where(reward => reward.spoilType == SpoilType.Sabrel).Select(reward => reward.spoilID).Distinct()
            .Count(id => UnitOf(id) is null);
        var accessories = all.Where(reward => reward.spoilType == SpoilType.Accessory).Sum(reward => (long)reward.quantity);
        var lacksUnits = units > 0 && Units.Count + units > Player.TotalArmorySlotsAmount;
        var lacksAccessories = accessories > 0 && Accessories.Count + accessories > Player.TotalAccessorySlotsAmount;
        return (lacksUnits, lacksAccessories) switch
        {
            (true, true) => Both_Of_Slot_Not_Enough,
            (true, false) => Armory_Slot_Not_Enough,
            (false, true) => Accessory_Slot_Not_Enough,
            _ => Success,
        };
    }

    internal bool ExceedsMaximum(Spoil reward)
        => reward.spoilType is not (SpoilType.Currency or SpoilType.Sabrel or SpoilType.Accessory or SpoilType.Furniture or SpoilType.PassExp or SpoilType.System)
            && Row<ItemsPreset>(reward.spoilID) is { type: not (SpoilType.System or SpoilType.Skin) } row
            && (long)CountOf(row.ID) + reward.quantity > row.max;

    internal Sabrel? UnitOf(int preset) => Units.Values.FirstOrDefault(unit => unit.PresetID == preset);

    /// <summary>
    /// Adds a unit. If the player already has it, its maximum level rises instead, and above the highest possible maximum the player receives its soul stone.
    /// The result says which of these happened.
    /// </summary>
    internal ForgingResult GiveUnit(int preset)
    {
        const int maxLimit = 4, stone = 11;
        var row = Row<SabrelPreset>(preset);
        if (UnitOf(preset) is not { } unit)
        {
            unit = new Sabrel
            {
                ID = NewID(), PresetID = preset, Level = 1, Hp = 100, WeaponSkillLevel = 1, PassiveSkillLevel = 1, UltimateSkillLevel = 1,
                AccessoryArray = new long[ConstData.EQUIP_AMOUNT], CreateTime = Now, FatigueChangeTime = Now,
            };
            Units.Add(unit.ID, unit);
            AddToCollection(Collection.SabrelGetList, preset);
            return new ForgingResult { SBID = preset };
        }
        if (unit.Limit < maxLimit) return new ForgingResult { SBID = preset, Status = ++unit.Limit };
        GiveItem(row.SoulStone, 1);
        return new ForgingResult { SBID = preset, Status = stone };
    }

    internal Accessory GiveAccessory(int preset)
    {
        Row<AccessoryPreset>(preset);
        var accessory = new Accessory { ID = NewID(), PresetID = preset, CreateTime = Now };
        Accessories.Add(accessory.ID, accessory);
        AddToCollection(Collection.AccessoryGetList, preset);
        return accessory;
    }

    internal Furniture GiveFurniture(int id, int quantity)
    {
        Row<FurniturePreset>(id);
        if (!Furniture.TryGetValue(id, out var stock)) Furniture[id] = stock = new Furniture { FurnitureID = id };
        stock.Quantity = (int)Math.Min((long)stock.Quantity + quantity, MaxAmount);
        AddToCollection(Collection.FurnitureGetList, id);
        return stock;
    }

    /// <summary>Adds an item. Items for more storage space and bags of coins take effect at once and are not stored.</summary>
    void GiveItem(int id, int quantity)
    {
        const short maxSlots = 10_000;
        var row = Row<ItemsPreset>(id);
        var worth = (int)Math.Min((long)row.quantity * quantity, MaxAmount);
        if (id == ConstData.ARMORYSLOT_ITEM_ID) Player.ExtraArmorySlots = (short)Math.Min((long)Player.ExtraArmorySlots + worth, maxSlots);
        else if (id == ConstData.ACCESSORYSLOT_ITEM_ID)
            Player.ExtraAccessorySlots = (short)Math.Min((long)Player.ExtraAccessorySlots + worth, maxSlots);
        else if (row.type == SpoilType.System) AddCurrency(Currency.Coin, worth);
        else
        {
            if (!Items.TryGetValue(id, out var stack)) Items[id] = stack = new Item { ID = NewID(), PresetID = id };
            stack.Quantity = (int)Math.Min((long)stack.Quantity + quantity, row.max);
        }
    }

    ref int BalanceOf(Currency currency)
    {
        switch (currency)
        {
            case Currency.Crystal: return ref Player.Crystal;
            case Currency.Crystal_Paid: return ref Player.Crystal_Paid;
            case Currency.Coin: return ref Player.Coin;
            case Currency.Ore: return ref Player.Ore;
            case Currency.FurCoinStandard: return ref Player.FurCoinStandard;
            case Currency.FurCoinPremium: return ref Player.FurCoinPremium;
            case Currency.FriendPoint: return ref Player.FriendPoint;
            case Currency.HonorPoint: return ref Player.HonorPoint;
            case Currency.GuildPoint: return ref Player.GuildPoint;
            case Currency.EventPoint: return ref Player.EventPoint;
            default: throw new Rejection(Item_Error);
        }
    }
}
