namespace Kelto.BattleScene;

// What is seen and heard of it, when the action is shown in which it acted.
public partial class Utility
{
    [Unbuilt]
    public void Acting(Character unit) => Work.Shown?.Invoke(this, unit);

    [Unbuilt]
    public void ActingOnBuffAdd(Character unit)
    {
    }

    [Unbuilt]
    public void ActingOnBuffRemove(Character unit)
    {
    }
}
