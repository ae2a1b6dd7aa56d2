namespace Kelto;

/// <summary>The player's settings on this device.</summary>
public class UserConfig
{
    public OptionSetting optionSetting = new();
    public float battleSpeed = 1;

    /// <summary>True to control battles by dragging, false to control them by tapping.</summary>
    public bool isDragControl = true;
}
