namespace Kelto.MainScene;

/// <summary>A tab of the quest screen. It has a badge while the player can claim a reward there.</summary>
public sealed class QuestTabUI : Component
{
    [Authored] public Toggle toggle = null!;
    [Authored] public Text tabName = null!;
    [Authored] public SceneObject notifyMarkObj = null!;

    int tabId;

    /// <param name="selected">Runs with the ID of the tab when the player selects it.</param>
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
