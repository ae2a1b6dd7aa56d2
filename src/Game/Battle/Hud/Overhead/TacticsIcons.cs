namespace Kelto.BattleScene;

/// <summary>Icons at a health bar that show how likely the unit counter-attacks or intercepts the attacker.</summary>
public sealed class TacticsIcons : Component
{
    [Authored] public SceneObject catCounter = null!, catIntercept = null!;
    [Authored] public Figures szCounterPercent = null!, szInterceptPercent = null!;

    /// <summary>True while the icon for a counter-attack or the icon for an interception is shown.</summary>
    public bool IsShown => catCounter.ActiveSelf || catIntercept.ActiveSelf;

    /// <summary>Shows that the unit may counter-attack or intercept the attacker. <see cref="CounterAttackType.NotSet"/> hides the icons for both.</summary>
    /// <param name="percent">Chance in percent. Below 1, the icon is shown without a number.</param>
    public void Set(CounterAttackType type, int percent)
    {
        var chance = percent < 1 ? "" : $"{percent}%";
        if (type == CounterAttackType.CounterAttack) (catCounter.ActiveSelf, szCounterPercent.Value) = (true, chance);
        else if (type == CounterAttackType.Intercept) (catIntercept.ActiveSelf, szInterceptPercent.Value) = (true, chance);
        else catCounter.ActiveSelf = catIntercept.ActiveSelf = false;
    }
}
