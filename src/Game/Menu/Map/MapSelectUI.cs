namespace Kelto.MainScene;

/// <summary>What stands round the maps and the pages of the stages.</summary>
public sealed class MapSelectUI : UIView<MapUIControl>
{
    [Authored] public ShortcutButton mapUIButton = null!, errandUIButton = null!, pvpButton = null!;

    public override void Initialize(SceneObject? setRootUI, MapUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        mapUIButton.SetButtonAction(() => uiControl.stageChooseUIConrol.DobackAction());
        errandUIButton.SetButtonAction(TellNotOpenYet);
        pvpButton.SetButtonAction(TellNotOpenYet);
    }

    /// <summary>Says whether somebody has come back from an errand.</summary>
    public void UpdateErrandCompletedMark() => errandUIButton.SetRedDotActive(User.ErrandNetwork.IsAnyErrandCompleted);

    static void TellNotOpenYet() => Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.FunctionNotOpenYet));
}
