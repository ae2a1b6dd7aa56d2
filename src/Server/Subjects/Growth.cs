/*
 * Handles the requests that spend items and coins to raise a unit's experience, attributes,
 * reforms, skills and soul stones. Register ties each operation name to a handler, which fetches
 * the unit from the account, checks the request against preset rows, takes the price and changes
 * the unit. A request that breaks a rule ends in a Rejection with an error code. Strengthen hands
 * its item total to TryBonus, and StrengthenSkill leaves the price to PayNextLevel. Reform and
 * RollBack share ReformState, the number of opened slots, while Fuse and Defuse share the two soul
 * arrays.
 */
namespace Server;

/// <summary>Answers requests that make units stronger.</summary>
static class Growth
{
    /// <summary>
    /// Valid soul slots are 0 to 2. Fuse and Defuse check this range before they index the soul
    /// arrays of the unit.
    /// </summary>
    const int SoulSlots = 3;

    public static void Register(Operations all) => all
        .Add<SabrelStrengthenRequest>("Sabrel/Enhance", Strengthen)
        .Add<SabrelReformRequest>("Sabrel/ReformSabrel", Reform)
        .Add<ReformRollBackRequest>("strengthen/reformRollBack", RollBack)
        .Add<SkillStrengthenRequest>("strengthen/skillStrengthen", StrengthenSkill)
        .Add<SoulFusionReq>("sabrel/soulfusion", Fuse)
        .Add<SoulDefusionMessage>("sabrel/souldefusion", Defuse);

    static SabrelStrengthenMsg Strengthen(Account account, SabrelStrengthenRequest request)
    {
        var unit = account.Unit(request.SBID);
        // A unit at its maximum level is turned away before anything is paid, and so is a request
        // without items.
        if (unit.Level >= unit.MaxLevel || request.UseItems.Count == 0) throw new Rejection(Ehance_Para_Error);
        long exp = 0, cost = 0;
        foreach (var (id, count) in request.UseItems)
        {
            var item = account.Row<ItemsPreset>(id, Ehance_Para_Error);
            // The count must be checked before PayItem and the sums use it: a negative one would
            // lower both exp and cost.
            if (item.type != SpoilType.Exp || count < 1) throw new Rejection(Ehance_Para_Error);
            account.PayItem(id, count);
            // The cast comes before the multiplication, so the product is computed in 64 bits:
            // 100,000 × 30,000 = 3,000,000,000 would not fit into an int.
            exp += (long)item.quantity * count;
            cost += (long)item.cost * count;
        }
        account.Pay(Currency.Coin, cost);
        account.GiveExp(unit, exp);
        account.Count(QuestCompleteType.Strengthen_Count);
        // TryBonus runs after GiveExp because its caps depend on the level of the unit. It
        // receives the number of items, not of kinds: 3 of one and 2 of another make 5.
        return new SabrelStrengthenMsg { isGreatSuccess = TryBonus(account, unit, request.UseItems.Values.Sum()) };
    }

    /// <summary>
    /// Raises all attributes of a unit if the strengthening is a great success, which is more probable with more items at once. Returns false if it is a normal
    /// success.
    /// </summary>
    static bool TryBonus(Account account, Sabrel unit, int items)
    {
        // The roll is for the normal result: true means no bonus, so the great success is what
        // remains when it fails.
        if (Dice.Roll(account.StrengthenRule("successRange", "successRate", items))) return false;
        var bonus = account.StrengthenRule("successBonusRange", "successBonusValue", items);
        var row = account.Row<SabrelPreset>(unit.PresetID);
        // Each attribute stops at the cap for the current level: with a value of 8, a bonus of 5
        // and a cap of 10, the result is 10.
        unit.StrengthenATKValue = Math.Min(unit.StrengthenATKValue + bonus, row.AtkStrengthenMaxValue(unit.Level));
        unit.StrengthenDEFValue = Math.Min(unit.StrengthenDEFValue + bonus, row.DefStrengthenMaxValue(unit.Level));
        unit.StrengthenAGIValue = Math.Min(unit.StrengthenAGIValue + bonus, row.AgiStrengthenMaxValue(unit.Level));
        unit.StrengthenDEXValue = Math.Min(unit.StrengthenDEXValue + bonus, row.DexStrengthenMaxValue(unit.Level));
        return true;
    }

    /// <summary>
    /// Reforms a slot of a unit, which permanently improves the unit. Only the first reform of a slot has a price; its effect can then be changed at any time.
    /// </summary>
    static SabrelReformResponse Reform(Account account, SabrelReformRequest request)
    {
        var unit = account.Unit(request.ReformSBID);
        // The order of the table rows defines the slots: the first row of this preset is slot 1.
        var slots = account.Tables.All<ReformPreset>().Where(row => row.SBID == unit.PresetID).ToList();
        // ReformState + 1 is the next unopened slot, so slots open in order. With ReformState 2
        // and five rows, slots 1 to 3 are accepted; with only two rows, slots 1 and 2.
        if (request.ReformSlot < 1 || request.ReformSlot > Math.Min(slots.Count, unit.ReformState + 1))
            throw new Rejection(Reform_Para_Error);
        var slot = slots[request.ReformSlot - 1];
        var content = account.Row<ReformContentsPreset>(request.ReformContentID, Reform_Para_Error);
        if (!slot.contents.Contains(content.ID)) throw new Rejection(Reform_Para_Error);
        // An ID of 0 means that there is no such condition. Otherwise the required reform must be
        // in the array and the excluded one must not. The array still holds the choice that this
        // request would replace, so that choice counts too.
        if (content.preReformID != 0 && !unit.ReformContentArray.Contains(content.preReformID)
            || content.excluReformID != 0 && unit.ReformContentArray.Contains(content.excluReformID))
            throw new Rejection(Reform_Condition_Not_Pass);

        // True only for slot ReformState + 1, because of the range check above. A slot that is
        // already open skips the payment and the quest count.
        if (request.ReformSlot > unit.ReformState)
        {
            account.PayItems(slot.material, slot.quantity, Reform_Material_Not_Enough);
            account.Pay(Currency.Coin, slot.coin, Reform_Resource_Not_Enough);
            unit.ReformState = request.ReformSlot;
            account.Count(QuestCompleteType.Reform_Complete);
        }
        unit.ReformContentArray[request.ReformSlot - 1] = content.ID;
        return new SabrelReformResponse();
    }

    /// <summary>
    /// Undoes the last reform of a unit. The unit may then have fewer slots for accessories, so the accessories in the closed slots are removed.
    /// </summary>
    static SabrelReformResponse RollBack(Account account, ReformRollBackRequest request)
    {
        var unit = account.Unit(request.ReformSBID);
        // Without this check, the decrement below would lead to index -1.
        if (unit.ReformState == 0) throw new Rejection(Reform_Para_Error);
        account.PayItem(ConstData.REFORM_RESET_ITEM_ID, 1, Reform_Material_Not_Enough);
        // The decrement comes first, so the index is that of the last opened slot: ReformState 3
        // becomes 2, and index 2, the third slot, is cleared.
        unit.ReformContentArray[--unit.ReformState] = 0;
        // The unlocked count is read only now, after the reform has been taken back. Slots from
        // that index to the end of the array are emptied.
        for (var slot = unit.AccessoryUnlockedSlotCount; slot < unit.AccessoryArray.Length; slot++) account.Unequip(unit, slot);
        return new SabrelReformResponse();
    }

    static SkillStrengthenResponse StrengthenSkill(Account account, SkillStrengthenRequest request)
    {
        var unit = account.Unit(request.skillStrengthenSBID);
        var row = account.Row<SabrelPreset>(unit.PresetID);
        switch (request.skillType)
        {
            case StrengthenSkillType.Weapon:
                // The postfix increment passes the level before the raise: at level 3,
                // PayNextLevel receives 3 and the unit gets 4.
                PayNextLevel<ActiveSkillPreset>(account, row.weaponSkill, unit.WeaponSkillLevel++);
                break;
            case StrengthenSkillType.Passive:
                PayNextLevel<PassiveSkillPreset>(account, row.passiveSkill, unit.PassiveSkillLevel++);
                break;
            case StrengthenSkillType.Ultimate:
                PayNextLevel<ActiveSkillPreset>(account, row.ultimateSkill, unit.UltimateSkillLevel++);
                break;
            default:
                throw new Rejection(SkillStrengthen_Para_Error);
        }
        account.Count(QuestCompleteType.Strengthen_SkillCount);
        return new SkillStrengthenResponse { skillType = request.skillType };
    }

    /// <summary>
    /// Takes the materials for the step from the given level to the next one. Skill rows form a
    /// chain through levelUp, and firstLevel is the ID of its first row.
    /// </summary>
    static void PayNextLevel<T>(Account account, int firstLevel, int level) where T : SkillPreset<T>, new()
    {
        var skill = account.Row<T>(firstLevel);
        // Level 3 takes two steps along the chain. Levels 0 and 1 both stay at the first row.
        for (; level > 1; level--) skill = account.Row<T>(skill.levelUp);
        // A row without a successor is the highest level.
        if (skill.levelUp <= 0) throw new Rejection(SkillStrengthen_Level_Already_Max);
        // A level without a requirement row costs nothing.
        if (account.Tables.Find<SkillLevelUpRequirementPreset>(skill.levelUpRequirementID) is { } cost)
            account.PayItems(cost.material, cost.quantity, SkillStrengthen_Material_Not_Enough);
    }

    /// <summary>Puts a soul stone into a slot. The previous stone is lost.</summary>
    static SoulFusionRes Fuse(Account account, SoulFusionReq request)
    {
        var unit = account.Unit(request.sbId);
        if (request.soulSlot is < 0 or >= SoulSlots) throw new Rejection(SoulFusion_Para_Error);
        var stone = account.Row<SoulStonePreset>(request.soulStoneId, SoulFusion_Para_Error);
        // The price is a number of stones of the same kind, and Defuse gives back the same number.
        account.PayItem(stone.ID, stone.cost, SoulFusion_Material_Not_Enough);
        var isGreat = Dice.Roll(account.StrengthenRule("soulFusionGreatRate"));
        unit.SoulFusionArray[request.soulSlot] = stone.ID;
        unit.SoulFusionStatusArray[request.soulSlot] = isGreat ? SoulFusionTools.GreatSuccess : 0;
        account.Count(QuestCompleteType.SoulStone_Complete);
        return new SoulFusionRes { isGreat = isGreat };
    }

    /// <summary>
    /// Empties a soul slot for the price of one item and returns the stones that the fusion cost.
    /// An empty slot, marked by 0, is rejected before the payment.
    /// </summary>
    static SoulDefusionRes Defuse(Account account, SoulDefusionMessage request)
    {
        var unit = account.Unit(request.sbId);
        if (request.soulSlot is < 0 or >= SoulSlots || unit.SoulFusionArray[request.soulSlot] == 0)
            throw new Rejection(SouldeFusion_Para_Error);
        // The row must be read before the slot is cleared, because the slot holds the only
        // reference to the stone.
        var stone = account.Row<SoulStonePreset>(unit.SoulFusionArray[request.soulSlot]);
        account.PayItem(ConstData.SOULDEFUSION_STONE_ITEM_ID, 1, SouldeFusion_Material_Not_Enough);
        account.Give(new Spoil(SpoilType.Item, stone.ID, stone.cost));
        (unit.SoulFusionArray[request.soulSlot], unit.SoulFusionStatusArray[request.soulSlot]) = (0, 0);
        return new SoulDefusionRes();
    }
}
