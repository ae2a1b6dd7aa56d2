namespace Kelto.DormScene;

// The layouts that the player keeps. A tap on one furnishes the room so, keeps the room there, or throws it away.
public sealed partial class SetFurnitureUI
{
    const int LongestName = 12;
    const string Nameless = "未命名記錄", Unreadable = "無法讀取";

    [Authored] public SceneObject mySetPage = null!;
    [Authored] public List<MySetBtnUI> mySets = [];
    [Authored] public Button saveSwitch = null!, removeSwitch = null!;

    /// <summary>Seen on a switch that is on.</summary>
    [Authored] public SceneObject saveSwitchOn = null!, removeSwitchOn = null!;

    /// <summary>Lies over the room while one is to be chosen. A tap there ends it.</summary>
    [Authored] public Button mySetMask = null!;

    MySetMode mysetSaveMode;

    void InitMySet()
    {
        saveSwitch.Clicked = () => ChangeMode(mysetSaveMode == MySetMode.Save ? MySetMode.Load : MySetMode.Save);
        removeSwitch.Clicked = () => ChangeMode(mysetSaveMode == MySetMode.Remove ? MySetMode.Load : MySetMode.Remove);
        mySetMask.Clicked = () => ChangeMode(MySetMode.Load);
    }

    void ChangeMode(MySetMode mode)
    {
        mysetSaveMode = mode;
        (saveSwitchOn.ActiveSelf, removeSwitchOn.ActiveSelf, mySetMask.Object.ActiveSelf) = (mode == MySetMode.Save, mode == MySetMode.Remove, mode != MySetMode.Load);
        RefreshMySetList();
    }

    void RefreshMySetList()
    {
        if (curTypeMain != PlacementTypeMain.MySet) return;
        foreach (var (index, button) in mySets.Index())
        {
            try
            {
                var kept = DormManager.LoadMySet(index + 1);
                button.SetupUI(index + 1, kept?.mySetName, mysetSaveMode, () => OnMySetBtnClick(index + 1, kept));
            }
            catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"Layout {index + 1} cannot be read: {exception.Message}");
                button.SetupUI(index + 1, Unreadable, mysetSaveMode, static () => Dialogs.OpenDialogMini("這組配置現在讀不到，確認檔案權限後再試一次。"));
            }
        }
    }

    void OnMySetBtnClick(int index, DormData? kept)
    {
        // An empty place can only be filled.
        if (mysetSaveMode == MySetMode.Save || kept is null) AskForName(index, kept?.mySetName);
        else if (mysetSaveMode == MySetMode.Remove) Ask(SystemText.RemoveMySet, SystemText.RemoveMySetMsg, index, () =>
        {
            DormManager.DeleteMySet(index);
            ChangeMode(MySetMode.Load);
        });
        else Ask(SystemText.LoadMySet, SystemText.LoadMySetMsg, index, () => LoadUI.Cover(() => Rooms.FurnishLike(kept)).Forget());
    }

    void AskForName(int index, string? name) => Dialogs.OpenInputFieldUI(new InputRequest(Tools.GetSystemText(SystemText.SaveMySet),
        LongestName, written => Keep(index, written == "" ? Nameless : written))
    {
        Tip = string.Format(Tools.GetSystemText(SystemText.SaveMySetMsg), index), Hint = Tools.GetSystemText(SystemText.NameMySet), Text = name ?? "", CanBeEmpty = true, IsPublic = false,
    });

    void Keep(int index, string name)
    {
        try
        {
            Rooms.SaveMySet(index, name);
            ChangeMode(MySetMode.Load);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"A layout cannot be kept: {exception.Message}");
            Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.Failed), "這台裝置現在存不下這組配置，清出一點空間再試一次。");
        }
    }

    static void Ask(SystemText title, SystemText question, int index, Action agreed)
        => Dialogs.OpenDialog2Button(Tools.GetSystemText(title), string.Format(Tools.GetSystemText(question), index), agreed);
}
