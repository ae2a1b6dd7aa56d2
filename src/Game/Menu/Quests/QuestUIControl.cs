namespace Kelto;

/// <summary>The quests.</summary>
[Unbuilt]
public abstract class QuestUIControl : UIControl
{
    public static QuestUIControl? GetInstance() => null;

    public abstract void Init();

    /// <summary>Opens what new players have to do.</summary>
    public abstract void SetNoviceTab();
}
