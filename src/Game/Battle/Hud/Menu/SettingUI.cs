namespace Kelto.BattleScene;

/// <summary>How the player shows where her unit is to land: by pulling there, or by a tap.</summary>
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
