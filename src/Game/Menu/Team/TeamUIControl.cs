namespace Kelto.MainScene;

/// <summary>The screen on which teams are put together.</summary>
[Unbuilt]
public abstract class TeamUIControl : UIControl;
