namespace Kelto.BattleScene;

// This part of the class returns the icons that rise beside a unit when a status effect acts on it.
public partial class Utility
{
    public List<ShowUtilityData> UtilityDisplayData => ShowUtilityData.GetIcons(this);

    public void Acting(Character unit)
    {
        unit.Appearance.States.ShowActing(this).Forget();
        Functions.Shown?.Invoke(this, unit);
        var movement = unit.Fight.nowActionCharacter?.Appearance.Movement;
        if (Command == UtilityCommand.REPELUP) movement?.ThrowUp(unit, Number(0), Number(1));
        if (Command != UtilityCommand.REPEL || unit.IsBoss) return;
        movement?.Slide(unit, Number(1));
        Core.GetUI<GetUtilityUI>()?.AddShowImage(unit, UtilityDisplayData);
    }

    public void ActingOnBuffAdd(Character unit)
    {
        unit.Appearance.States.ShowStart(this).Forget();
        Core.GetUI<GetUtilityUI>()?.AddShowImage(unit, UtilityDisplayData);
    }

    public void ActingOnBuffRemove(Character unit) => unit.Appearance.States.End(this).Forget();
}
