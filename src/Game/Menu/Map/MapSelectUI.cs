namespace Kelto.MainScene;

/// <summary>The parts that all map screens have in common, such as the shortcut buttons.</summary>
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

    /// <summary>Shows a badge on the errand button if an errand is completed.</summary>
    public void UpdateErrandCompletedMark() => errandUIButton.SetRedDotActive(User.ErrandNetwork.IsAnyErrandCompleted);

    static void TellNotOpenYet() => Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.FunctionNotOpenYet));
}
