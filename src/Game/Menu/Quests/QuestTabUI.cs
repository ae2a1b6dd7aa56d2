namespace Kelto.MainScene;

/// <summary>A tab of the quests. It is marked while a reward waits there.</summary>
public sealed class QuestTabUI : Component
{
    [Authored] public Toggle toggle = null!;
    [Authored] public Text tabName = null!;
    [Authored] public SceneObject notifyMarkObj = null!;

    int tabId;

    /// <param name="selected">Told when the player chooses it.</param>
    public void Setup(QuestTabPreset row, Action<int> selected)
    {
        (tabId, Object.Name, tabName.Value) = (row.ID, row.name, row.name);
        toggle.Changed = isOn =>
        {
            if (isOn) selected(row.ID);
        };
    }

    public void Show(int selectedTab)
    {
        toggle.SetQuietly(tabId == selectedTab);
        notifyMarkObj.ActiveSelf = User.QuestNetwork.IsQuestTabAnyNotYetRecievedQuest(tabId);
    }
}
