namespace Kelto.MainScene;

/// <summary>Tab with the three soul stone slots of a unit. Each soul stone belongs to a companion and gives the unit a bonus.</summary>
public sealed class SoulFusionUI : UnitPage
{
    const int MaxDisplayed = 999;
    const float SuggestionAlpha = 0.8f;

    [Authored] public SoulSlot[] m_soulSlots = null!;

    /// <summary>
    /// Lines between the three slots. Line 0 connects slots 1 and 2, line 1 connects slots 0 and 2, and line 2 connects slots 0 and 1. A line is visible if
    /// both of its slots contain a stone.
    /// </summary>
    [Authored] public SceneObject[] m_SoulContentLine = null!;
    [Authored] public Image pool = null!;

    /// <summary>
    /// <c>greatMarks</c> has a badge for each slot. It is visible if a great success has made the effect of the soul stone stronger. <c>tipFaces</c>,
    /// <c>tips</c> and <c>counts</c> show the companion, the effect and the quantity of the stone in each slot, or of a suggested stone if the slot is empty.
    /// </summary>
    [Authored] public SceneObject[] greatMarks = null!;
    [Authored] public SoulFace[] tipFaces = null!;
    [Authored] public Text[] tips = null!, counts = null!;
    [Authored] public Button[] lines = null!;

    [Authored] public Button defuse = null!;
    [Authored] public Text hint = null!;

    bool isDefusing;

    SoulStoneInfo?[] Stones => SoulStoneInfo.GetFused(Unit.sabrel!);

    /// <summary>Suitable soul stones of other companions that the unit does not use yet. Stones that the player has enough of come first.</summary>
    IEnumerable<SoulStoneInfo> Candidates => SoulStonePreset.Instance.Datas.Select(static row => new SoulStoneInfo(row.ID))
        .Where(stone => stone.Owner != Unit.sbPreset && stone.IsUsableBy(Unit.sbPreset) && !Unit.sabrel!.SoulFusionArray.Contains(stone.presetId))
        .OrderByDescending(static stone => stone.HasEnough()).ThenByDescending(static stone => stone.quantity);

    protected override void OnCreated()
    {
        foreach (var (index, slot) in m_soulSlots.Index()) slot.equipBtn.Clicked = () => OnSlotTapped(index);
        defuse.Clicked = () => SetDefusing(!isDefusing);
    }

    protected override void ResetSelection() => isDefusing = false;

    protected override void Refresh()
    {
        if (Unit.sabrel is null) return;
        var stones = Stones;
        var others = new Queue<SoulStoneInfo>(Candidates);
        for (var i = 0; i < stones.Length; i++)
        {
            m_SoulContentLine[i].ActiveSelf = stones.Where((stone, other) => other != i && stone is not null).Count() == 2;
            greatMarks[i].ActiveSelf = stones[i] is { isGreat: true };
            var (slot, other) = (i, stones[i] is null && others.TryDequeue(out var next) ? next : null);
            m_soulSlots[i].Show(stones[i], other);
            tipFaces[i].Show(stones[i] ?? other);
            tips[i].Value = stones[i] is { } stone ? DescribeEffect(stone) : other is null ? "這裡還有一個空位" : $"{other.Owner!.name}：{other.skillTip}";
            tips[i].Alpha = tipFaces[i].iconImage.Alpha = stones[i] is null ? SuggestionAlpha : 1;
            counts[i].Value = other is null ? "" : $"魂石 {Math.Min(other.quantity, MaxDisplayed)}/{other.cost}";
            lines[i].Interactable = other is not null;
            lines[i].Clicked = () => OfferFusion(slot, other!);
        }
        defuse.Interactable = stones.Any(static stone => stone is not null);
        SetDefusing(isDefusing && defuse.Interactable);
    }

    string DescribeEffect(SoulStoneInfo stone) => stone.IsUsableBy(Unit.sbPreset) ? stone.Effect : $"{stone.Effect}（對她無效）";

    /// <summary>Switches the removal mode on or off. In this mode, a tap on a slot removes its soul stone.</summary>
    void SetDefusing(bool isOn)
    {
        isDefusing = isOn;
        defuse.Object.GetBelow<Text>()!.Value = isOn ? "取消" : "解除融魂";
        hint.Value = isOn ? "請選擇要解除的融魂\n解除融魂後將返還同等數量的角色魂石" : Stones.All(static stone => stone is not null) ? "點一個欄位，換上別的魂石。" : "每位旅伴都有自己的魂石。\n點一個空位，請朋友站到燈旁。";
    }

    void OnSlotTapped(int slot)
    {
        if (!isDefusing) View.stonePicker.Open(stone => AskToFuse(slot, stone));
        else if (Stones[slot] is { } stone) AskToDefuse(slot, stone);
        else Dialogs.OpenDialog1Button("無法解除融魂", $"欄位{slot + 1}未裝備魂石");
    }

    /// <summary>Offers to fuse the suggested soul stone. If the player has too few, opens the description of the stone instead.</summary>
    void OfferFusion(int slot, SoulStoneInfo stone)
    {
        if (isDefusing) OnSlotTapped(slot);
        else if (stone.HasEnough()) AskToFuse(slot, stone);
        else Dialogs.itemInfoBoxUIControl.ShowItemInfoBox(ItemsPreset.Instance.DictID[stone.presetId]);
    }

    void AskToFuse(int slot, SoulStoneInfo stone)
    {
        var old = Stones[slot];
        List<string> lines = [$"之後：{stone.skillTip}", $"大成功：{stone.gSkillTip}", "發生大成功時將出現加成較高的魂石效果"];
        if (old is not null) lines.Insert(0, $"現在：{old.Effect}");
        if (!stone.IsUsableBy(Unit.sbPreset)) lines.Add($"<color=#E21B14>這顆魂石對{Unit.sbPreset.name}無效。</color>");
        if (old is not null) lines.Add("原有的魂石效果將被覆蓋");
        lines.Add("確定要進行融魂嗎?");
        View.window.Open(new GrowthConfirmation("融魂", string.Join('\n', lines)) { SoulStones = (old, stone), Changes = [(stone.presetId, -stone.cost)] }, () => Fuse(slot, stone).Forget());
    }

    void AskToDefuse(int slot, SoulStoneInfo stone)
    {
        if (User.ItemNetwork.GetItemQuantity(ConstData.SOULDEFUSION_STONE_ITEM_ID) == 0) Dialogs.OpenDialogMini("離魂石不足");
        else View.window.Open(new GrowthConfirmation("解除融魂", $"{stone.Effect}\n選擇的魂石效果將消失，確定要解除融魂嗎?")
        {
            SoulStones = (stone, null),
            Changes = [(ConstData.SOULDEFUSION_STONE_ITEM_ID, -1), (stone.presetId, stone.cost)],
        }, () => Defuse(slot).Forget());
    }

    async Task Fuse(int slot, SoulStoneInfo stone)
    {
        var (old, values) = (Stones[slot], GrowthResult.GetStats(Unit.sabrel!));
        if (await LoadUI.Cover(() => User.SabrelNetwork.SoulFusionRequest(Unit.sabrel!.ID, slot, stone.presetId)) is not { } reply || IsDestroyed)
            return;
        var (now, title) = (stone with { isGreat = reply.isGreat }, reply.isGreat ? "大成功" : "成功");
        // The animation also shows the companion to whom the stone belongs, unless the stone belongs to the unit itself.
        var friend = stone.Owner == Unit.sbPreset ? null : stone.Owner;
        var text = (friend is null ? $"{Unit.sbPreset.name}與自己同行" : $"{friend.name}與{Unit.sbPreset.name}同行") + $"\n{DescribeEffect(now)}";
        var (icon, word) = await LoadUI.Cover(() => LoadPictures(stone, friend, reply.isGreat));
        if (IsDestroyed) return;
        // Show the new stone in its slot now. Its effect is displayed after the animation.
        m_soulSlots[slot].Show(stone);
        Page.PlayVoice_Strengthen();
        View.fusionCeremony.Play([text], [icon, word], [GrowthCeremony.GetCenter(pool)], () =>
        {
            Page.Refresh();
            if (reply.isGreat) AudioController.Instance?.PlaySE("great_bell");
            View.result.Open(new GrowthResultData(title, text, values) { SoulStones = (old, now), ChangedPart = lines[slot] }, Unit.sabrel!);
        });
    }

    /// <summary>
    /// Loads all pictures before the animation starts. The caller blocks input during the load, so that the player cannot switch to another unit.
    /// </summary>
    async Task<(Sprite? Icon, Sprite? Word)> LoadPictures(SoulStoneInfo stone, SabrelPreset? friend, bool isGreat)
    {
        var portrait = View.fusionCeremony.secondPicture!;
        portrait.Object.ActiveSelf = friend is not null;
        await Task.WhenAll(friend is null ? Task.CompletedTask : portrait.Show(friend.cg), View.result.Prepare(Unit.cgName, friend?.cg));
        return await Tools.WhenAll(ItemsPreset.Instance.GetIconSprite(stone.presetId), AddressableTools.LoadAssetSpriteAsync(isGreat ? "ch_soul_gsuccess" : "ch_soul_success"));
    }

    async Task Defuse(int slot)
    {
        if (!await LoadUI.Cover(() => User.SabrelNetwork.SoulDefusionRequest(Unit.sabrel!.ID, slot)) || IsDestroyed) return;
        isDefusing = false;
        Page.Refresh();
        Dialogs.OpenDialogMini("融魂已解除");
    }
}
