using Kelto.Networking;
using static Kelto.PublicButton;

namespace Kelto.MainScene;

/// <summary>A quest in the list of quests.</summary>
public sealed class QuestFieldUI : Component
{
    static readonly Color claimedColor = Color.Parse("#e4d6bc");

    [Authored] public Image MainGroup = null!, progressFill = null!;
    [Authored] public Text titleText = null!, tipText = null!, countText = null!, activityText = null!;

    /// <summary>Parent object of the icons for the quest types. Each icon has the name of its type.</summary>
    [Authored] public SceneObject questTypeObjects = null!;
    [Authored] public IconUI[] rewardUIs = null!;
    [Authored] public PublicButton receiveBtn = null!;
    [Authored] public SceneObject completeBtn = null!, progressBar = null!;
    [Authored] public Sprite doneFill = null!, usualFill = null!;

    public int questId { get; private set; }

    /// <summary>Whether the player can claim the reward of this quest now.</summary>
    public bool canReceive { get; private set; }

    /// <param name="record">The player's progress; null if the player has not started the quest.</param>
    /// <param name="rewards">Icons and names of the rewards.</param>
    /// <param name="receive">Claims the reward of the quest with this ID.</param>
    public void Setup(QuestTabPreset tab, QuestPreset preset, Quest? record, List<IconInfo> rewards, Action<int> receive)
    {
        var (state, count, goal) = (record?.State ?? QuestState.None, record?.CompleteCount ?? 0, Math.Max(preset.completeQuantity, 1));
        (questId, canReceive) = (preset.ID, state == QuestState.Completed);
        (titleText.Value, tipText.Value, countText.Value) = (preset.name, preset.tip, $"{count}/{goal}");
        progressFill.FillAmount = (float)count / goal;
        progressFill.Sprite = canReceive ? doneFill : usualFill;
        (activityText.Value, activityText.Object.ActiveSelf) = ($"活躍度+{preset.activity}", preset.activity > 0);
        questTypeObjects.ActiveSelf = tab.showQuestType;
        foreach (var kind in questTypeObjects.Transform.Children) kind.Object.ActiveSelf = kind.Object.Name == $"{preset.questType}";
        foreach (var (i, icon) in rewardUIs.Index())
        {
            icon.Object.ActiveSelf = i < rewards.Count;
            if (i < rewards.Count) icon.Show(rewards[i], preset.rewardQuantity[i]);
        }
        receiveBtn.SetBtnListener(() => receive(preset.ID));
        receiveBtn.SetBtnState(canReceive ? ButtonState.Special : ButtonState.Disable);
        ShowReceived(state == QuestState.Received);
    }

    void ShowReceived(bool isReceived)
    {
        MainGroup.Color = isReceived ? claimedColor : Color.White;
        completeBtn.ActiveSelf = isReceived;
        receiveBtn.Object.ActiveSelf = progressBar.ActiveSelf = !isReceived;
    }
}
