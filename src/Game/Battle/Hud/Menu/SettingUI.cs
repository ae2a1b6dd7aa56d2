namespace Kelto.BattleScene;

/// <summary>Page in the menu with one setting: whether the player selects a landing position by dragging or by tapping.</summary>
public sealed class SettingUI : Component
{
    [Authored] public Button closeBtn = null!;
    [Authored] public Toggle DragToggle = null!, ClickToggle = null!;

    static UserConfig Config => GameManager.GetInstance()!.UserConfig!;

    protected override void OnEnabled()
    {
        (DragToggle.Changed, ClickToggle.Changed) = (null, null);
        (Config.isDragControl ? DragToggle : ClickToggle).IsOn = true;
        DragToggle.Changed = static isOn => Config.isDragControl = isOn;
        ClickToggle.Changed = static isOn => Config.isDragControl = !isOn;
    }
}
