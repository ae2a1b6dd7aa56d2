namespace Kelto.MainScene;

public sealed partial class MainManager
{
    /// <summary>The team screen. It sets this property itself when its scene is loaded.</summary>
    public TeamUIControl? teamUIControl { get; set; }
}
