namespace Kelto.MainScene;

/// <summary>Three companions stand behind a unit, each by a soul stone.</summary>
public sealed class SoulFusionUI : UnitPage
{
    const int SOULDEFUSION_STONE_ITEM_ID = 1009;

    [Authored] public SoulSlot[] m_soulSlots = null!;

    /// <summary>Each joins the two slots that are not its own.</summary>
    [Authored] public SceneObject[] m_SoulContentLine = null!;
    [Authored] public SceneObject[] tipRows = null!;
    [Authored] public Text[] tips = null!;
    [Authored] public Button defuse = null!;
    [Authored] public Text hint = null!;

    bool isDefusing;

    SoulStoneInfo?[] Stones => SoulStoneInfo.Of(Unit.sabrel!);

    static SystemUI Dialogs => SystemUI.GetInstance()!;

    protected override void OnCreated()
    {
        foreach (var (index, slot) in m_soulSlots.Index()) slot.equipBtn.Clicked = () => Tap(index);
        defuse.Clicked = () => SetDefusing(!isDefusing);
    }

    protected override void Begin() => isDefusing = false;

    protected override void Refresh()
    {
        if (Unit.sabrel is null) return;
        var stones = Stones;
        for (var i = 0; i < stones.Length; i++)
        {
            m_soulSlots[i].Show(stones[i]);
            m_SoulContentLine[i].ActiveSelf = stones.Where((stone, other) => other != i && stone is not null).Count() == 2;
            tipRows[i].ActiveSelf = stones[i] is not null;
            tips[i].Value = stones[i] is { } stone ? $"{stone.Owner?.name}　{stone.Effect}{(stone.Suits(Unit.sbPreset) ? "" : "（對她無效）")}" : "";
        }
        defuse.Interactable = stones.Any(static stone => stone is not null);
        SetDefusing(isDefusing && defuse.Interactable);
    }

    /// <summary>A tap on a slot takes its stone out, or puts one in.</summary>
    void SetDefusing(bool isOn)
    {
        isDefusing = isOn;
        defuse.Object.GetBelow<Text>()!.Value = isOn ? "取消" : "解除融魂";
        hint.Value = isOn ? "請選擇要解除的融魂。\n解除融魂後將返還同等數量的角色魂石。" : Stones.All(static stone => stone is not null) ? "點一個欄位，換上別的魂石。" : "點一個空位，放入角色魂石。";
    }

    void Tap(int slot)
    {
        if (!isDefusing) Page.m_characterToolUIView.stonePicker.Open(stone => AskToFuse(slot, stone));
        else if (Stones[slot] is { } stone) AskToDefuse(slot, stone);
        else Dialogs.OpenDialog1Button("無法解除融魂", $"欄位{slot + 1}未裝備魂石");
    }

    void AskToFuse(int slot, SoulStoneInfo stone)
    {
        var old = Stones[slot] is { } worn ? $"現在：{worn.Effect}\n" : "";
        var warning = stone.Suits(Unit.sbPreset) ? "" : $"<color=#E21B14>這顆魂石對{Unit.sbPreset.name}無效。</color>\n";
        Dialogs.OpenDialog2Button("融魂", $"{old}之後：{stone.skillTip}\n大成功：{stone.gSkillTip}\n{warning}魂石 {stone.quantity} → {stone.quantity - stone.cost}\n{(old == "" ? "確定要進行融魂嗎?" : "原有的魂石效果將被覆蓋\n確定要進行融魂嗎?")}",
            () => Fuse(slot, stone).Forget());
    }

    void AskToDefuse(int slot, SoulStoneInfo stone)
    {
        var keys = User.ItemNetwork.GetItemQuantity(SOULDEFUSION_STONE_ITEM_ID);
        if (keys == 0) Dialogs.OpenDialogMini("離魂石不足");
        else Dialogs.OpenDialog2Button("解除融魂", $"{stone.Effect}\n魂石 {stone.quantity} → {stone.quantity + stone.cost}　離魂石 {keys} → {keys - 1}\n選擇的魂石效果將消失，確定要解除融魂嗎?", () => Defuse(slot).Forget());
    }

    async Task Fuse(int slot, SoulStoneInfo stone)
    {
        if (await LoadUI.Cover(() => User.SabrelNetwork.SoulFusionRequest(Unit.sabrel!.ID, slot, stone.presetId)) is not { } reply || IsDestroyed) return;
        Page.Refresh();
        Page.PlayVoice_Strengthen();
        Page.Celebrate(reply.isGreat ? "大成功" : "成功", (stone with { isGreat = reply.isGreat }).Effect);
    }

    async Task Defuse(int slot)
    {
        if (!await LoadUI.Cover(() => User.SabrelNetwork.SoulDefusionRequest(Unit.sabrel!.ID, slot)) || IsDestroyed) return;
        isDefusing = false;
        Page.Refresh();
        Dialogs.OpenDialogMini("融魂已解除");
    }
}
