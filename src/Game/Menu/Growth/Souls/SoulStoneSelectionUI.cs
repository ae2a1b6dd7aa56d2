/*
 * Lists the soul stones the player owns for one companion rarity at a time and hands the chosen
 * one to the caller of Open. Open stores the callback, wires the buttons and loads the first tab;
 * each tab change then rebuilds the list through SetRarityFilter. SelectStone keeps the selected
 * stone, the highlight, the confirm button and the texts in step. The callback runs only on
 * confirmation, after the window is hidden; cancelling just hides it.
 */
namespace Kelto.MainScene;

/// <summary>Window in which the player selects a soul stone. The tabs filter the stones by the rarity of their companions.</summary>
public sealed class SoulStoneSelectionUI : Component
{
    const int FirstRarity = 5, MaxDisplayed = 999;

    static readonly Color unavailableColor = new(0.5f, 0.5f, 0.5f);

    [Authored] public List<Toggle> rarities = [];
    [Authored] public IconUI m_template = null!;
    [Authored] public Text m_nowTip = null!, m_noStoneText = null!;

    /// <summary>Visible until the player selects a stone. The effect of the stone then replaces it.</summary>
    [Authored] public Text hint = null!;
    [Authored] public Button m_ok = null!, m_cancel = null!, close = null!;

    readonly LatestLoad pictures = new();
    Rows<IconUI>? icons;
    Action<SoulStoneInfo>? confirmed;
    SoulStoneInfo? selectedStone;

    public void Open(Action<SoulStoneInfo> action)
    {
        // Render the highlight of the selected stone behind its icon.
        if (icons is null) m_template.Object.Child("Selected")!.Transform.MoveToFirst();
        icons ??= new(m_template);
        confirmed = action;
        m_cancel.Clicked = close.Clicked = () => Object.ActiveSelf = false;
        m_ok.Clicked = () =>
        {
            Object.ActiveSelf = false;
            // Not null here, because SelectStone makes the button interactable only while a stone
            // is selected.
            confirmed(selectedStone!);
        };
        foreach (var (index, toggle) in rarities.Index())
        {
            toggle.SetQuietly(index == 0);
            toggle.Changed = isOn =>
            {
                // Tabs run downwards from the highest rarity: index 0 filters by 5, index 1 by 4.
                if (isOn) SetRarityFilter(FirstRarity - index);
            };
        }
        Object.ActiveSelf = true;
        SetRarityFilter(FirstRarity);
    }

    void SetRarityFilter(int rarity)
    {
        // Deselect first, so that a stone from the previous tab cannot be confirmed while the new
        // list loads.
        SelectStone(null, null);
        icons!.Clear();
        // Several inventory entries may share a preset, so Distinct leaves one icon per kind of
        // stone.
        var owned = ItemsPreset.Instance.FindAll(User.ItemNetwork.ItemDict.Values.Select(static item => item.PresetID).Distinct());
        var stones = owned.Where(static item => item.type == SpoilType.SoulStone).Select(static item => new SoulStoneInfo(item.ID))
            .Where(stone => stone.Owner?.rarity == rarity).ToList();
        m_noStoneText.Value = stones.Count == 0 ? $"沒有稀有度為{rarity}的魂石" : "";
        hint.Value = stones.Count == 0 ? "等級上限已經到頂的旅伴，再相遇一次就會留下她的魂石。\n「魂石自選」也能換到一顆。" : "點一顆魂石，看看它會帶來什麼。";
        // Icons appear once all pictures are loaded. WhenAll keeps the order of the stones, so Zip
        // pairs each with its own picture.
        pictures.Run(Task.WhenAll(stones.Select(static stone => ItemsPreset.Instance.GetIconSprite(stone.presetId))), found =>
        {
            foreach (var (stone, picture) in stones.Zip(found))
            {
                var icon = icons.Add();
                var isEnough = stone.HasEnough();
                // With a cost of 20, 999 owned stones show as "999/20" and 1000 as "999+/20".
                var count = $"{(stone.quantity > MaxDisplayed ? $"{MaxDisplayed}+" : stone.quantity)}/{stone.cost}";
                icon.SetInfo(GameManager.GetInstance()!.UISystem.GetItemSlotRarityBGSprite(rarity), picture,
                    isEnough ? count : $"<color=#e0503c>{count}</color>", isEnough ? _ => SelectStone(stone, icon) : null);
                icon.m_icon.Color = icon.m_rarityBg.Color = isEnough ? Color.White : unavailableColor;
            }
        }).Forget();
    }

    void SelectStone(SoulStoneInfo? stone, IconUI? icon)
    {
        selectedStone = stone;
        // A null icon matches no row, which removes every highlight.
        for (var i = 0; i < icons!.Count; i++) icons[i].Object.Child("Selected")!.ActiveSelf = icons[i] == icon;
        m_ok.Interactable = stone is not null;
        hint.Object.ActiveSelf = stone is null;
        m_nowTip.Value = stone is null ? "" : $"成功: {stone.skillTip}\n<color=#97713a>大成功: {stone.gSkillTip}</color>";
    }
}
