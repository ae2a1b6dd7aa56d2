namespace Kelto;

/// <summary>What the player has set on this device.</summary>
public class UserConfig
{
    public OptionSetting optionSetting = new();
    public float battleSpeed = 1;

    /// <summary>Whether battles are commanded by dragging, else by tapping.</summary>
    public bool isDragControl = true;
}
