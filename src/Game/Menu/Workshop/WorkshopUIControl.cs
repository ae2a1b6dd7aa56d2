namespace Kelto.MainScene;

/// <summary>The workshop.</summary>
[Unbuilt]
public abstract class WorkshopUIControl : UIControl
{
    public static WorkshopUIControl? GetInstance() => null;

    public abstract Task Init();
}
