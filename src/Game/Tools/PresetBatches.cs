namespace Kelto;

/// <summary>Which tables are loaded when. Those of the shop's articles come from the server.</summary>
public static class PresetBatches
{
    /// <summary>Before anything is shown.</summary>
    public static Task LoadAtStart() => Task.WhenAll(SystemTextPreset.Instance.InitializeAsync(), LoadTextPreset.Instance.InitializeAsync());

    public static Task LoadAtLogin() => Task.WhenAll(
        PurchaseRewardStepPreset.Instance.InitializeAsync(),
        TutorialInfoPreset.Instance.InitializeAsync(),
        BannedWordsPreset.Instance.InitializeAsync(),
        EventBannerPreset.Instance.InitializeAsync(),
        PlotPreset.Instance.InitializeAsync(),
        TalkParagraphsPreset.Instance.InitializeAsync(),
        TalkContentPreset.Instance.InitializeAsync(),
        StagePreset.Instance.InitializeAsync(),
        StageAchievementPreset.Instance.InitializeAsync(),
        BattlefieldPreset.Instance.InitializeAsync(),
        DropsPreset.Instance.InitializeAsync(),
        DropsBonusPreset.Instance.InitializeAsync(),
        ItemsPreset.Instance.InitializeAsync(),
        ExpTypePreset.Instance.InitializeAsync(),
        FatiguePreset.Instance.InitializeAsync(),
        ActiveSkillPreset.Instance.InitializeAsync(),
        PassiveSkillPreset.Instance.InitializeAsync(),
        CheerUpSkillPreset.Instance.InitializeAsync(),
        FormationPreset.Instance.InitializeAsync(),
        ConditionPreset.Instance.InitializeAsync(),
        UtilityPreset.Instance.InitializeAsync(),
        UtilityCommandDisplayPreset.Instance.InitializeAsync(),
        ReformPreset.Instance.InitializeAsync(),
        ReformContentsPreset.Instance.InitializeAsync(),
        SabrelPreset.Instance.InitializeAsync(),
        SkinPreset.Instance.InitializeAsync(),
        FavorabilityPreset.Instance.InitializeAsync(),
        EnemyPreset.Instance.InitializeAsync(),
        WeaponTypePreset.Instance.InitializeAsync(),
        CharacterTypePreset.Instance.InitializeAsync(),
        CurrencyPreset.Instance.InitializeAsync(),
        AccessoryPreset.Instance.InitializeAsync(),
        AccessoryExpToLvPreset.Instance.InitializeAsync(),
        AccessoryExpMultiplierPreset.Instance.InitializeAsync(),
        AIStatePreset.Instance.InitializeAsync(),
        AIStateGroupPreset.Instance.InitializeAsync(),
        AiStrategyPreset.Instance.InitializeAsync());

    /// <summary>When the player first comes to the main screen.</summary>
    public static async Task LoadAtMainScene()
    {
        await Task.WhenAll(
            MapPreset.Instance.InitializeAsync(),
            DismantlingPreset.Instance.InitializeAsync(),
            DormConstPreset.Instance.InitializeAsync(),
            FurniturePreset.Instance.InitializeAsync(),
            FurnitureThemePreset.Instance.InitializeAsync(),
            ForgingTypePreset.Instance.InitializeAsync(),
            SeikoTypePreset.Instance.InitializeAsync(),
            GiftPackagePreset.Instance.InitializeAsync(),
            HelpDataGroupPreset.Instance.InitializeAsync(),
            IllustrationEnemyPreset.Instance.InitializeAsync(),
            IllustrationSabrelPreset.Instance.InitializeAsync(),
            SubtypePreset.Instance.InitializeAsync(),
            TalkLinePreset.Instance.InitializeAsync(),
            ItemTipsPreset.Instance.InitializeAsync(),
            ShopTypePreset.Instance.InitializeAsync(),
            IAPProductPreset.Instance.InitializeAsync(),
            LoginBonusDescriptionPreset.Instance.InitializeAsync(),
            LoginBonusPreset.Instance.InitializeAsync(),
            PassPreset.Instance.InitializeAsync(),
            PassTypePreset.Instance.InitializeAsync(),
            PurchaseRewardPreset.Instance.InitializeAsync(),
            PurchaseRewardTypePreset.Instance.InitializeAsync(),
            QuestActivityPreset.Instance.InitializeAsync(),
            QuestPreset.Instance.InitializeAsync(),
            QuestTabPreset.Instance.InitializeAsync(),
            SkillLevelUpRequirementPreset.Instance.InitializeAsync(),
            StrengthenPreset.Instance.InitializeAsync(),
            SoulStonePreset.Instance.InitializeAsync(),
            SubscriptionPreset.Instance.InitializeAsync());
        await HelpDataPreset.Instance.InitializeAsync();
        await StrengthenParaPreset.Instance.InitializeAsync();
    }
}
