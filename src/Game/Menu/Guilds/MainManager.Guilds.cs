namespace Kelto.MainScene;

public sealed partial class MainManager
{
    /// <summary>The guild screen; null until its scene is loaded.</summary>
    public MainGuildUIControl? mainGuildUIControl { get; set; }
}
