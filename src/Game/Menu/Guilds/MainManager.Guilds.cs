namespace Kelto.MainScene;

public sealed partial class MainManager
{
    /// <summary>The guild screen. It registers itself here when its scene is loaded.</summary>
    public MainGuildUIControl? mainGuildUIControl { get; set; }
}
