namespace Kelto.MainScene;

/// <summary>A level of the battle pass with its rewards. The first reward is free. The others are only for players who have bought the paid pass.</summary>
public sealed record BattlePassItemInfo(PassPreset Row, List<IconUI_Info> Icons)
{
    public static async Task<BattlePassItemInfo> Load(PassPreset row)
    {
        var rewards = row.extraBonusType.Zip(row.extraContentID, row.extraQuantity).Where(static extra => extra.Second != 0)
            .Prepend((row.bonusType, row.contentID, row.quantity)).ToList();
        var infos = await PresetTools.GetCollectedInfoList(rewards.ConvertAll(static reward => new IconInfoEntry(reward.Item1, reward.Item2)));
        return new BattlePassItemInfo(row, [.. rewards.Zip(infos, static (reward, info) => new IconUI_Info
        {
            name = info.name, rarityBg = info.rarityBg, icon = info.icon, quantity = reward.Item3,
            onClick = _ => Dialogs.itemInfoBoxUIControl.ShowInfoBox(info.name, info.tip, reward.Item3, info.rarityBg, info.icon, ItemInfoBoxUI.InfoBoxMode.OnlyInfo),
        })]);
    }
}
