namespace Kelto;

/// <summary>
/// Table that says where the player can get each item. The ID is that of the item. Each column is a source, such as the shop; a value above 0 means that it
/// offers the item.
/// </summary>
[LoadedAt(LoadTime.MainScene)]
public class ItemTipsPreset : Preset<ItemTipsPreset>
{
    public string name = "";
    public int stage, stageID1, stageID2, stageID3, stageID4, stageID5;
    public int workshop, shop, quest, pass, card, checkin, jobs;
    public string workshopInfo = "", shopInfo = "", questInfo = "", passInfo = "", cardInfo = "", checkinInfo = "", jobsInfo = "";

    protected override string? FileName => "ItemsTips";

    public (int Stage, int Workshop, int Shop, int Quest, int Pass, int Card, int Checkin, int Jobs) GetTipsSwitch(int key)
        => Find(key) is { } row ? (row.stage, row.workshop, row.shop, row.quest, row.pass, row.card, row.checkin, row.jobs) : default;

    /// <summary>
    /// Returns where the player can get an item, as one number for each source: stage, workshop, shop, quest, pass, card, check-in, jobs. A number above 0
    /// means that the source offers the item. The list is empty for an item without a row.
    /// </summary>
    public List<int> GetTipsSwitchList(int key)
        => Find(key) is { } row ? [row.stage, row.workshop, row.shop, row.quest, row.pass, row.card, row.checkin, row.jobs] : [];

    public List<int> GetItemTipsStage(int key)
        => Find(key) is { } row ? [row.stageID1, row.stageID2, row.stageID3, row.stageID4, row.stageID5] : [];
}
