/*
 * Fills the saved-layout tab with numbered slots and handles taps on them according to the current
 * mode. ChangeMode sets that mode, adjusts the switches and the input blocker, and calls
 * RefreshMySetList, which reads the layouts and gives the buttons their tap actions. A tap on a
 * readable slot leads to OnMySetBtnClick, which asks for a name or a confirmation before anything
 * changes. A completed save or deletion returns to Load through ChangeMode.
 */
namespace Kelto.DormScene;

// Tab with the layouts that the player has saved. Depending on the mode, a tap on a slot loads, saves or deletes a layout.
public sealed partial class SetFurnitureUI
{
    const int MaxNameLength = 12;
    const string DefaultName = "未命名記錄", Unreadable = "無法讀取";

    [Authored] public SceneObject mySetPage = null!;
    [Authored] public List<MySetBtnUI> mySets = [];
    [Authored] public Button saveSwitch = null!, removeSwitch = null!;

    [Authored] public SceneObject saveSwitchOn = null!, removeSwitchOn = null!;

    /// <summary>Input blocker over the room while the player selects a slot to save or delete. A tap on it cancels.</summary>
    [Authored] public Button mySetMask = null!;

    MySetMode mysetSaveMode;

    void InitMySet()
    {
        saveSwitch.Clicked = () => ChangeMode(mysetSaveMode == MySetMode.Save ? MySetMode.Load : MySetMode.Save);
        removeSwitch.Clicked = () => ChangeMode(mysetSaveMode == MySetMode.Remove ? MySetMode.Load : MySetMode.Remove);
        mySetMask.Clicked = () => ChangeMode(MySetMode.Load);
    }

    /// <summary>
    /// Also runs when a tab is opened, so a pending save or delete selection ends with the tab
    /// change.
    /// </summary>
    void ChangeMode(MySetMode mode)
    {
        mysetSaveMode = mode;
        saveSwitchOn.ActiveSelf = mode == MySetMode.Save;
        removeSwitchOn.ActiveSelf = mode == MySetMode.Remove;
        mySetMask.Object.ActiveSelf = mode != MySetMode.Load;
        RefreshMySetList();
    }

    void RefreshMySetList()
    {
        // OpenTypeMain sets curTypeMain before it calls ChangeMode, so opening this tab passes the
        // check, while the other tabs skip loading the layouts.
        if (curTypeMain != PlacementTypeMain.MySet) return;
        foreach (var (index, button) in mySets.Index())
        {
            // Catching inside the loop lets the remaining buttons be filled when one layout can't
            // be read.
            try
            {
                // Slots count from 1: the first button, index 0, shows slot 1. A null layout means
                // an empty slot.
                var layout = DormManager.LoadMySet(index + 1);
                button.SetupUI(index + 1, layout?.mySetName, mysetSaveMode, () => OnMySetBtnClick(index + 1, layout));
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"The furniture layout in slot {index + 1} could not be read: {exception.Message}");
                // The tap only shows a message. Passing a null layout to OnMySetBtnClick would
                // treat the slot as empty and offer to save over it.
                button.SetupUI(index + 1, Unreadable, mysetSaveMode, static () => Dialogs.OpenDialogMini("這組配置現在讀不到。請確認檔案權限，再試一次。"));
            }
        }
    }

    void OnMySetBtnClick(int index, DormData? layout)
    {
        // A tap on an empty slot saves the current layout, whatever the mode is.
        if (mysetSaveMode == MySetMode.Save || layout is null) AskForName(index, layout?.mySetName);
        else if (mysetSaveMode == MySetMode.Remove) Confirm(SystemText.RemoveMySet, SystemText.RemoveMySetMsg, index, () =>
        {
            DormManager.DeleteMySet(index);
            ChangeMode(MySetMode.Load);
        });
        else Confirm(SystemText.LoadMySet, SystemText.LoadMySetMsg, index, () => LoadUI.Cover(() => Rooms.ApplyLayout(layout)).Forget());
    }

    void AskForName(int index, string? name) => Dialogs.OpenInputFieldUI(new InputRequest(Tools.GetSystemText(SystemText.SaveMySet),
        MaxNameLength, input => SaveLayout(index, input == "" ? DefaultName : input))
    {
        Tip = string.Format(Tools.GetSystemText(SystemText.SaveMySetMsg), index), Hint = Tools.GetSystemText(SystemText.NameMySet), Text = name ?? "", CanBeEmpty = true, IsPublic = false,
    });

    void SaveLayout(int index, string name)
    {
        try
        {
            Rooms.SaveMySet(index, name);
            // Reads the slots again, so the new name appears. If saving throws, this is skipped
            // and the mode stays as it was.
            ChangeMode(MySetMode.Load);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The furniture layout could not be saved in slot {index}: {exception.Message}");
            Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.Failed), "這台裝置現在存不下這組配置，清出一點空間再試一次。");
        }
    }

    static void Confirm(SystemText title, SystemText question, int index, Action confirmed)
        => Dialogs.OpenDialog2Button(Tools.GetSystemText(title), string.Format(Tools.GetSystemText(question), index), confirmed);
}
