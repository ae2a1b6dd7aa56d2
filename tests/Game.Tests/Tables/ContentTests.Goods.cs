/*
 * Checks that items, shops, draws, quests and bonuses refer to things that exist and can be
 * obtained. The rows name their targets by a type and an ID, so the type decides which table an ID
 * is looked up in. CheckShops and CheckDraw share CheckArticle, so exchanges of a draw follow the
 * same rules as goods in a shop. Some checks ask what is open now or read today's date, so their
 * result can change without a change in the tables.
 */
namespace Kelto.Tests;

public sealed partial class ContentTests
{
    void CheckItems()
    {
        Each(ItemsPreset.Instance, item =>
        {
            // A present refers to its target by subType, the other two types by correspondingID.
            if (item.type == SpoilType.Present) Rows(SubtypePreset.Instance, item.subType);
            if (item.type == SpoilType.Skin) Rows(SkinPreset.Instance, item.correspondingID);
            if (item.type == SpoilType.GiftPackage)
                Check(GiftPackagePreset.Instance.GetPool(item.correspondingID) is not null, $"holds an unknown package {item.correspondingID}");
        });
        Each(GiftPackagePreset.Instance, content => Reward(content.itemType, content.correspondingID));
        Each(ItemTipsPreset.Instance, tip =>
        {
            Rows(ItemsPreset.Instance, tip.ID);
            // An item comes from a stage only if a drop table lists it and some stage uses that
            // table. A drop table without a stage does not count.
            Tells("stage", tip.stage, DropsPreset.Instance.Datas.Any(drop => (drop.dropsType, drop.itemID) == (SpoilType.Item, tip.ID)
                && Array.Exists(StagePreset.Instance.Datas, stage => stage.DropsID == drop.dropsTableID)));
            Tells("shop", tip.shop, ShopPreset.Instance.Datas.Any(article => (article.form, article.contentID) == (SpoilType.Item, tip.ID)));
            Tells("pass", tip.pass, PassPreset.Instance.Datas.Any(level => (level.bonusType, level.contentID) == (SpoilType.Item, tip.ID)
                || level.extraBonusType.Zip(level.extraContentID).Contains((SpoilType.Item, tip.ID))));
            Tells("checkin", tip.checkin, LoginBonusPreset.Instance.Datas.Any(day => (day.bonusType, day.contentID) == (SpoilType.Item, tip.ID)));

            // The column must agree in both directions: a 1 without a source is wrong, and so is a
            // 0 although the source exists.
            void Tells(string source, int isTold, bool isThere) => Check(isTold > 0 == isThere, $"has a wrong value in the column {source}");
        });
    }

    void CheckShops()
    {
        Each(ShopTypePreset.Instance, shop =>
        {
            foreach (var shown in shop.ShopResourceDataList) Price(shown.spoilType, shown.contentId);
            var prices = ShopPreset.Instance.Datas.Where(article => article.shopType == shop.ID).SelectMany(static article => article.PriceDataList);
            // Cash is exempt. Any other currency in a price must be among those the shop displays,
            // with the same type and ID.
            Check(prices.All(price => price.contentId == (int)Currency.Cash || shop.ShopResourceDataList.Exists(shown => (shown.spoilType, shown.contentId) == (price.spoilType, price.contentId))),
                "does not show the player's amount of a currency that its items cost");
        });
        Each(ShopPreset.Instance, CheckArticle);
        // The type is stored as text here. An unknown name makes Enum.Parse throw, which stops the
        // test instead of noting a fault.
        Each(PurchaseRewardPreset.Instance, reward => Reward(Enum.Parse<SpoilType>(reward.itemType), reward.correspondingID));
        Each(PurchaseRewardTypePreset.Instance, type => Check(type.IsOpen(), "is over"));
        Each(ForgingTypePreset.Instance, CheckDraw);
        Each(SeikoTypePreset.Instance, CheckDraw);
    }

    /// <summary>
    /// The constraint lets both draw tables use this method, each with its own row type.
    /// </summary>
    void CheckDraw<T>(DrawPreset<T> draw) where T : DrawPreset<T>, new()
    {
        Price(SpoilType.Item, draw.ticketID);
        Check(draw.IsOpen(), "is over");
        Check(draw.crystal > 0, "opens the wrong shop page for players who have too few crystals");
        foreach (var article in draw.gachaexchanges) CheckArticle(article);
    }

    void CheckArticle(ShopPreset article)
    {
        Reward(article.form, article.contentID);
        Check(article.PriceDataList.Count > 0, "has no price");
        // Gacha points are not looked up, but they do count as a price in the check above.
        foreach (var price in article.PriceDataList.Where(price => price.spoilType != SpoilType.GachaPoint)) Price(price.spoilType, price.contentId);
    }

    void CheckQuests()
    {
        Each(QuestPreset.Instance, quest =>
        {
            if (quest.unlockType == QuestUnlockType.QuestCompleted) Rows(QuestPreset.Instance, Numbers(quest.unlockPara));
            if (quest.questCompleteType == QuestCompleteType.Stage_Stage) Rows(StagePreset.Instance, Numbers(quest.completePara));
            Rewards(quest.rewardType, [.. quest.rewardPara.Select(int.Parse)], quest.rewardQuantity);
        });
        // Adds up only quests without an unlock condition, as a new player has no others. If these
        // give 60 points, a step at 70 is a fault.
        var activity = QuestPreset.Instance.Datas.Where(static quest => quest.unlockType is null).Sum(static quest => quest.activity);
        Each(QuestActivityPreset.Instance, step =>
        {
            Check(step.activity <= activity, "cannot be reached by a new player");
            Rewards(step.rewardType, [.. step.rewardPara.Select(int.Parse)], step.rewardQuantity);
        });
        Each(PassPreset.Instance, level =>
        {
            Reward(level.bonusType, level.contentID);
            Rewards(level.extraBonusType, level.extraContentID, level.extraQuantity);
        });
        Each(PassTypePreset.Instance, pass => Check(pass.IsOpen(), "is over"));
        Each(LoginBonusPreset.Instance, bonus => Reward(bonus.bonusType, bonus.contentID));
        var today = GameDay.Of(DateTime.Now);
        // The number of rows must be equal to the number of days, so surplus rows fail too, as
        // does a month without a list.
        Check(LoginBonusPreset.Instance.GetMonthLoginBonusPreset(today.Year, today.Month)?.Count == DateTime.DaysInMonth(today.Year, today.Month), "has too few days for this month");
    }
}
