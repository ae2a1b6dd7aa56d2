namespace Kelto.BattleScene;

// What is seen and heard of it, when the action is shown in which it acted.
public partial class Utility
{
    /// <summary>The signs by which others are told of it.</summary>
    public List<ShowUtilityData> UtilityDisplayData => ShowUtilityData.Of(this);

    /// <summary>She always has it, so a sign of it would be on everybody. A shield protects her only until it breaks.</summary>
    public bool IsHerNature => UpdateTiming == BuffUpdateTiming.Forever && Command != UtilityCommand.LIFE_SHEILD;

    public void Acting(Character unit)
    {
        unit.Appearance.States.Act(this).Forget();
        Work.Shown?.Invoke(this, unit);
        var movement = unit.Fight.nowActionCharacter?.Appearance.Movement;
        if (Command == UtilityCommand.REPELUP) movement?.Lift(unit, Number(0), Number(1));
        if (Command != UtilityCommand.REPEL || unit.IsBoss) return;
        movement?.Slide(unit, Number(1));
        Core.GetUI<GetUtilityUI>()?.AddShowImage(unit, UtilityDisplayData);
    }

    public void ActingOnBuffAdd(Character unit)
    {
        unit.Appearance.States.Begin(this).Forget();
        Core.GetUI<GetUtilityUI>()?.AddShowImage(unit, UtilityDisplayData);
    }

    public void ActingOnBuffRemove(Character unit) => unit.Appearance.States.End(this).Forget();
}
