/*
 * Checks that items can be both obtained and used, that IDs, sounds, pictures and help pages named
 * in code exist, that the published draw probabilities match the rates and simulated draws, and
 * that the furniture shop is complete. The sets of given and spent IDs are shared with the helpers
 * that register rewards, prices and materials. CheckUses therefore has to run after the checks
 * that call those helpers. Faults go through Check, which puts the current row label in front, so
 * each method sets that label or lets Each do it.
 */
using Kelto.DormScene;
using Server;

namespace Kelto.Tests;

public sealed partial class ContentTests
{
    /// <summary>Items with a use that is defined in code and not in a table.</summary>
    static readonly int[] itemsOfRules =
    [
        ConstData.REFORM_RESET_ITEM_ID, ConstData.ARMORYSLOT_ITEM_ID, ConstData.ACCESSORYSLOT_ITEM_ID, ConstData.SPA_UNLOCK_SLOT_ITEM_ID,
        ConstData.RECOVER_FATIGUE_ITEM_ID, ConstData.SOULDEFUSION_STONE_ITEM_ID, ConstData.SWEEP_TICKET_ITEM_ID, ConstData.SIGN_IN_CARD_ITEM_ID,
        ConstData.BLADE_OIL_ITEM_ID,
    ];

    /// <summary>
    /// The first is looked up among the drops by dropsTableID, the second among the stages by ID.
    /// </summary>
    const int ThanksForGift = 901, EndOfTutorial = 104;

    /// <summary>Help pages that screens open by name.</summary>
    static readonly string[] helpPages = ["鍛造", "養劍館", "月卡", "集市", "關於出征", "關於編成", "角色資訊", "關於飾品", "任務", "飾品強化"];

    /// <summary>IDs of everything that the player can receive, and of everything that pays for something.</summary>
    readonly HashSet<int> given = [], spent = [];

    /// <summary>Checks that the player can get each item somewhere and use it for something.</summary>
    void CheckUses()
    {
        // These gifts come straight from their own tables and do not pass through Reward, so their
        // IDs are added here. Without this, an item found only in a starting gift would be
        // reported as unobtainable.
        given.UnionWith(Read<Spoil>("StartGift").Concat(Read<Spoil>("LessonGift")).Concat(Read<SerialNumber>("SerialNumber").SelectMany(number => number.Gifts)).Select(gift => gift.spoilID));
        given.UnionWith(SubscriptionPreset.Instance.Datas.Select(card => card.dailyItemID));
        given.UnionWith(SabrelPreset.Instance.Datas.Select(unit => unit.SoulStone));
        spent.UnionWith(itemsOfRules);
        Each(ItemsPreset.Instance, item =>
        {
            Check(given.Contains(item.ID), "cannot be obtained anywhere");
            // Items of these types count as usable by their type alone. Others need an entry in
            // the spent set, from a price, a material list or the rules in code. Obtaining has no
            // such exception.
            Check(spent.Contains(item.ID) || item.type is SpoilType.Present or SpoilType.Exp or SpoilType.SoulStone or SpoilType.Skin or SpoilType.GiftPackage or SpoilType.System,
                "cannot be used for anything");
        });
    }

    void CheckWhatTheCodeNames()
    {
        // Each is not used here, so the label is set by hand. Otherwise these faults would carry
        // the label of the last row that was checked before.
        row = "The code";
        Rows(ItemsPreset.Instance, itemsOfRules);
        Rows(ShopPreset.Instance, ConstData.SIGN_IN_ARTICLE_ID, ConstData.PASS_ARTICLE_ID);
        Rows(StagePreset.Instance, EndOfTutorial);
        // Rows searches by row ID, but a drop table is a group of rows that share dropsTableID, so
        // the group is searched for directly.
        Check(Array.Exists(DropsPreset.Instance.Datas, drop => drop.dropsTableID == ThanksForGift), "names a drop table for return gifts that does not exist");
        Sounds(from element in Enum.GetValues<FiveElements>() where element != FiveElements.Null from sound in (string[])["burst", "great"] select $"{sound}_{element}".ToLowerInvariant());
        Sprites(from element in Enum.GetValues<FiveElements>() where element != FiveElements.Null select $"rising_{element}".ToLowerInvariant());
        // The sound keys are stored in the clips: an event whose function is "Sound" carries the
        // key as its argument.
        foreach (var growth in (string[])["level", "skill", "reform", "fusion"])
            world.Run(async () => Sounds((await Assets.Load<AnimationClip>($"ceremony_{growth}"))!.Events.Where(static moment => moment.Function == "Sound").Select(static moment => moment.Argument)));
        foreach (var page in helpPages) Check(HelpDataGroupPreset.Instance.GetHelpDataWithName(page) is not null, $"opens the help \"{page}\"");

        row = nameof(FatiguePreset);
        string[] ranges = ["RangeFull", "RangeGood", "RangeFatigue", "RangeOverwork", "RangeDying"];
        // Zipping the list with itself shifted by one gives the four neighbouring pairs. If one
        // range ends at 29, the next must start at 30, so that no value falls between two ranges
        // or into both.
        foreach (var (tired, moreTired) in ranges.Zip(ranges.Skip(1)))
            Check(FatiguePreset.Instance.GetPool(tired)!.paraValue[1] + 1 == FatiguePreset.Instance.GetPool(moreTired)!.paraValue[0], $"has a gap between {tired} and {moreTired}");
    }

    /// <summary>Checks that the probabilities which the player reads are those of the server.</summary>
    void CheckRates()
    {
        // The character at index i is the numeral for i + 1, so a rarity of 3 is read at index 2.
        const string numbers = "一二三四五";
        foreach (var draw in Read<DrawRates>("DrawRates"))
        {
            row = $"{draw.Family} {draw.DrawID}";
            var isOfUnits = draw.Family == eGachaType.eForging;
            var page = isOfUnits ? ForgingTypePreset.Instance.Find(draw.DrawID)?.proportitionInfoFileName : SeikoTypePreset.Instance.Find(draw.DrawID)?.proportitionInfoFileName;
            // Draws of accessories have no featured entries. The empty list makes the later checks
            // skip everything about featured units.
            var featured = isOfUnits ? ForgingTypePreset.Instance.Find(draw.DrawID)!.highlight.Select(id => SabrelPreset.Instance.DictID[id]).ToList() : [];
            var text = "";
            world.Run(async () => text = await Assets.Load<string>(page ?? "") ?? "");
            foreach (var (rate, stars) in draw.Rates.Zip(numbers).Where(entry => entry.First > 0))
                Check(text.Contains($"{stars}星　　{rate}%\n"), $"has a page of probabilities without {rate}% for {stars}星");
            Check(text.Contains($"\n一次{(isOfUnits ? "鍛造" : "精工")}十次，至少會有一{(isOfUnits ? '位' : '件')}{numbers[DrawRates.GoodRarity - 1]}星以上"),
                "has a page of probabilities without the minimum of ten draws");
            // The rarity in the sentence is that of the first featured unit, and the names of all
            // featured units are joined in the order of the highlight list.
            var promise = featured.Count == 0 ? "" : $"出現{numbers[featured[0].rarity - 1]}星時，有 {DrawRates.FeaturedPercent}% 的機會是{string.Join("或", featured.Select(unit => unit.name))}。";
            CheckLuck(draw, isOfUnits ? SabrelPreset.Instance.Datas.Select(static unit => (unit.ID, unit.rarity))
                : AccessoryPreset.Instance.Datas.Select(static thing => (thing.ID, thing.rarity)), featured);
            // The check works both ways: a draw without featured units must not have such a
            // sentence at all.
            Check(promise == "" ? !text.Contains("的機會是") : text.Contains(promise), "has a page of probabilities that names other featured units");
        }
    }

    /// <summary>Simulates 100,000 single draws and 1,000 draws of ten.</summary>
    void CheckLuck(DrawRates draw, IEnumerable<(int ID, int Stars)> rows, List<SabrelPreset> featured)
    {
        const int thousand = 1000, hundredThousand = 100 * thousand;
        var all = rows.ToList();
        var drawn = Draw(hundredThousand);
        // One percent of 100,000 draws is 1,000, so dividing the count by 1,000 gives percent:
        // 36,000 hits are 36. The tolerance of 0.8 points is about five standard deviations for
        // independent draws at a rate of 50%, where they scatter most.
        foreach (var (i, rate) in draw.Rates.Index())
            Check(Math.Abs(drawn.Count(row => row.Stars == i + 1) / (double)thousand - rate) < 0.8, $"does not give {i + 1} stars in {rate}% of all draws");
        if (featured.Count > 0)
        {
            var best = drawn.FindAll(row => row.Stars == featured[0].rarity);
            // Compares the announced share with the share under equal chances. With 50%, one
            // featured unit among ten passes (500 > 100), but five among ten fail (500 > 500).
            Check(DrawRates.FeaturedPercent * all.Count(row => row.Stars == featured[0].rarity) > 100 * featured.Count, "gives featured units less often than other draws do");
            // If nothing of this rarity was drawn, the division gives NaN, the comparison is false
            // and the fault is reported.
            Check(Math.Abs(100d * best.Count(IsFeatured) / best.Count - DrawRates.FeaturedPercent) < 5, "gives featured units more or less often than announced");
        }
        // The minimum applies to each draw of ten, so it needs many separate draws. The single
        // large draw above could not show it.
        for (var i = 0; i < thousand; i++) Check(Draw(10).Exists(static row => row.Stars >= DrawRates.GoodRarity), "gives ten items without the promised minimum rarity");

        List<(int ID, int Stars)> Draw(int count) => draw.Draw(count, all, static row => row.Stars, IsFeatured);

        bool IsFeatured((int ID, int Stars) row) => featured.Exists(unit => unit.ID == row.ID);
    }

    /// <summary>Checks that each type of furniture is sold, and is listed under its button in the furniture shop.</summary>
    void CheckFurnitureShop()
    {
        Each(FurniturePreset.Instance, furniture => Check(FurnitureFilter.Subtypes[furniture.typeMain].Contains(furniture.typeSub),
            $"has the category {furniture.typeMain}, which does not contain its type"));
        Each(FurnitureShopPreset.Instance, article =>
        {
            Check(article.form == 1, "is not sold as a single item");
            Rows(FurniturePreset.Instance, article.contentID);
            // Both currencies must be cheaper. Equal amounts in one of them, even 0 and 0, do not
            // count as a discount.
            var isCheaper = article.DiscountStandard < article.FurCoinStandard && article.DiscountPremium < article.FurCoinPremium;
            Check(article.tab != ShopTabType.Sale || isCheaper, "does not cost less on sale");
        });
        row = "The furniture shop";
        var sold = FurnitureShopPreset.Instance.Datas.Select(article => FurniturePreset.Instance.Find(article.contentID)?.typeSub).ToHashSet();
        // A type can be listed under several buttons; Distinct keeps it from being reported more
        // than once.
        foreach (var sort in FurnitureFilter.Subtypes.Values.SelectMany(sorts => sorts).Distinct()) Check(sold.Contains(sort), $"has no {sort}");
    }
}
