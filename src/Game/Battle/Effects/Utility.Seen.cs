namespace Kelto.BattleScene;

// What is seen and heard of it, when the action is shown in which it acted.
public partial class Utility
{
    /// <summary>The signs by which others are told of it.</summary>
    public List<ShowUtilityData> UtilityDisplayData => ShowUtilityData.Of(this);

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
