namespace Kelto.BattleScene;

/// <summary>A row of the result page: shows how experience, health and affection of one companion have changed in the battle.</summary>
public sealed class ResultExpRow : Component
{
    /// <summary>The row shows for a moment how tired the unit has become (fatigue). This is the duration of the animation, in seconds.</summary>
    const float FatigueSeconds = 4;

    /// <summary>Text that replaces "+0" if experience or affection is already at its maximum.</summary>
    const string Full = "已滿";

    [Authored] public Text nameText = null!, levelText = null!, hpText = null!, expText = null!, favorText = null!;
    [Authored] public TextPlus fatigueText = null!;
    [Authored] public Image hpFill = null!, expFill = null!, favorFill = null!;
    [Authored] public SceneObject levelUp = null!, mvp = null!;

    /// <summary>Icon that is shown at maximum affection. If the unit reaches the maximum in this battle, the icon is animated.</summary>
    [Authored] public Animation favorFull = null!;

    UnitGrowth? growth;
    Action? onLevelUp;
    Tween? flash;
    int level;

    /// <summary>Shows a unit with the level and experience that it had before the battle. <see cref="Grow"/> then animates the changes.</summary>
    /// <param name="unit">The unit; null hides the row.</param>
    /// <param name="growth">Changes of level, experience and affection in this battle; null for a unit that belongs to another player.</param>
    /// <param name="fatigue">Fatigue that the battle has caused to the unit.</param>
    /// <param name="isBest">True for the unit with the highest total damage.</param>
    /// <param name="onLevelUp">Called when the animation reaches a new level.</param>
    public void Show(Character? unit, UnitGrowth? growth, int fatigue, bool isBest, Action onLevelUp)
    {
        Object.ActiveSelf = unit is not null;
        if (unit is null) return;
        (this.growth, this.onLevelUp, level) = (growth, onLevelUp, int.MaxValue);
        (nameText.Value, hpText.Value, hpFill.FillAmount) = (unit.Name, $"{MathF.Ceiling(unit.HpProportion * 100)}%", unit.HpProportion);
        fatigueText.Value = growth is null ? "" : $"疲勞＋{fatigue}";
        flash = UITools.CreateTextPlusAlphaShowTween(fatigueText, FatigueSeconds);
        (mvp.ActiveSelf, levelUp.ActiveSelf) = (isBest, false);
        (levelText.Value, expText.Value) = (FormatLevel(unit.Attr.Level), "+0");
        favorFull.Object.ActiveSelf = growth?.GetFavorability(0) >= 1;
        SetProgress(0);
    }

    /// <summary>Starts the animation of all numbers and bars.</summary>
    /// <param name="seconds">Duration of the animation, in seconds.</param>
    /// <param name="delay">Time before the animation starts, in seconds.</param>
    public void Grow(float seconds, float delay)
    {
        flash?.After(delay).Play();
        if (growth is { Exp: > 0 }) UITools.CreateTextTween(expText, (int)growth.Exp, seconds).With(Ease.OutCircular).After(delay).Play();
        Tweens.Value(0, 1, seconds, SetProgress).With(Ease.OutCircular).After(delay).For(this);
    }

    /// <summary>Ends the animation and shows the final values.</summary>
    public void Finish()
    {
        Tweens.Stop(this);
        Tweens.Stop(expText);
        expText.Value = $"+{growth?.Exp ?? 0}";
        Tweens.Complete(fatigueText);
        SetProgress(1);
    }

    static string FormatLevel(int level) => string.Format(Tools.GetSystemText(SystemText.PlayerLevel), level);

    void SetProgress(float fraction)
    {
        favorText.Value = $"+{(growth?.Favorability ?? 0) * fraction:0.#}";
        if (growth is null) return;
        var (reached, filled, isHigher) = growth.GetLevel(fraction);
        (levelText.Value, levelUp.ActiveSelf) = (FormatLevel(reached), isHigher);
        (expFill.FillAmount, favorFill.FillAmount) = (filled, growth.GetFavorability(fraction));
        if (favorFill.FillAmount >= 1 && !favorFull.Object.ActiveSelf)
        {
            favorFull.Object.ActiveSelf = true;
            favorFull.Play();
            AudioController.Instance?.PlaySE("flower").Forget();
        }
        if (reached > level) onLevelUp?.Invoke();
        if (growth.Exp == 0 && filled >= 1) expText.Value = Full;
        if (growth.Favorability == 0 && favorFill.FillAmount >= 1) favorText.Value = Full;
        level = reached;
    }
}
