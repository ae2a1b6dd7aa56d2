namespace Kelto.MainScene;

/// <summary>The map of all stages.</summary>
[Unbuilt]
public abstract class MapUIControl : UIControl
{
    public static MapUIControl? GetInstance() => null;
}
