namespace Kelto;

/// <summary>The collection of all that the player has met.</summary>
[Unbuilt]
public abstract class IllustrationUIControl : UIControl
{
    public static IllustrationUIControl? GetInstance() => null;

    public abstract Task Init();
}
