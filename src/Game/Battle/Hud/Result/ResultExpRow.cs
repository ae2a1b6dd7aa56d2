namespace Kelto.BattleScene;

/// <summary>One of the winners, and what the battle has made of her.</summary>
public sealed class ResultExpRow : Component
{
    const float FatigueSeconds = 0.4f;

    /// <summary>Instead of nothing gained, where nothing more can be.</summary>
    const string Full = "已滿";

    [Authored] public Text nameText = null!, levelText = null!, hpText = null!, expText = null!, favorText = null!, fatigueText = null!;
    [Authored] public Image hpFill = null!, expFill = null!, favorFill = null!;
    [Authored] public SceneObject levelUp = null!, mvp = null!;

    /// <summary>The sign of somebody who cannot like the player more; it bursts into light when she comes to that.</summary>
    [Authored] public Animation favorFull = null!;

    UnitGrowth? growth;
    Action? onLevelUp;
    int level;

    /// <param name="unit">Null for an empty place.</param>
    /// <param name="growth">Null for somebody whom the player has only borrowed.</param>
    /// <param name="fatigue">What the battle has cost her, whatever she has recovered from meanwhile.</param>
    /// <param name="onLevelUp">Runs with each level that she gains.</param>
    public void Show(Character? unit, UnitGrowth? growth, int fatigue, bool isBest, Action onLevelUp)
    {
        Object.ActiveSelf = unit is not null;
        if (unit is null) return;
        (this.growth, this.onLevelUp, level) = (growth, onLevelUp, int.MaxValue);
        (nameText.Value, hpText.Value, hpFill.FillAmount) = (unit.Name, $"{MathF.Ceiling(unit.HpProportion * 100)}%", unit.HpProportion);
        (fatigueText.Value, fatigueText.Alpha) = (growth is null ? "" : $"疲勞＋{fatigue}", 0);
        (mvp.ActiveSelf, levelUp.ActiveSelf) = (isBest, false);
        levelText.Value = LevelOf(unit.Attr.Level);
        favorFull.Object.ActiveSelf = growth?.FavorAt(0) >= 1;
        Advance(0);
    }

    /// <summary>Lets her numbers run to what she is now.</summary>
    public void Grow(float seconds, float delay)
    {
        fatigueText.FadeTo(1, FatigueSeconds).After(delay);
        Tweens.Value(0, 1, seconds, Advance).With(Ease.OutCircular).After(delay).For(this);
    }

    public void Finish()
    {
        Tweens.Stop(this);
        Tweens.Stop(fatigueText);
        fatigueText.Alpha = 1;
        Advance(1);
    }

    static string LevelOf(int level) => string.Format(Tools.GetSystemText(SystemText.PlayerLevel), level);

    void Advance(float share)
    {
        (expText.Value, favorText.Value) = ($"+{(long)((growth?.Exp ?? 0) * share)}", $"+{(growth?.Favorability ?? 0) * share:0.#}");
        if (growth is null) return;
        var (reached, filled, isHigher) = growth.LevelAt(share);
        (levelText.Value, levelUp.ActiveSelf) = (LevelOf(reached), isHigher);
        (expFill.FillAmount, favorFill.FillAmount) = (filled, growth.FavorAt(share));
        if (favorFill.FillAmount >= 1 && !favorFull.Object.ActiveSelf)
        {
            favorFull.Object.ActiveSelf = true;
            favorFull.Play();
            AudioController.Instance?.PlaySE("flower").Forget();
        }
        if (reached > level)
        {
            AudioController.Instance?.PlaySE("level_up").Forget();
            onLevelUp?.Invoke();
        }
        if (growth.Exp == 0 && filled >= 1) expText.Value = Full;
        if (growth.Favorability == 0 && favorFill.FillAmount >= 1) favorText.Value = Full;
        level = reached;
    }
}
