namespace Kelto.BattleScene;

/// <summary>One of the winners, and what the battle has made of her.</summary>
public sealed class ResultExpRow : Component
{
    [Authored] public Text nameText = null!, levelText = null!, hpText = null!, expText = null!, favorText = null!, fatigueText = null!;
    [Authored] public Image hpFill = null!, expFill = null!, favorFill = null!;
    [Authored] public SceneObject levelUp = null!, mvp = null!;

    /// <param name="unit">Null for an empty place.</param>
    /// <param name="growth">Null for somebody whom the player has only borrowed.</param>
    public void Show(Character? unit, UnitGrowth? growth, bool isBest, float seconds)
    {
        Object.ActiveSelf = unit is not null;
        if (unit is null) return;
        (nameText.Value, hpText.Value, hpFill.FillAmount) = (unit.Name, $"{MathF.Ceiling(unit.HpProportion * 100)}%", unit.HpProportion);
        (expText.Value, favorText.Value, fatigueText.Value) = ($"+{growth?.Exp ?? 0}", $"+{growth?.Favorability ?? 0:0.#}", growth is null ? "" : $"疲勞＋{growth.Fatigue}");
        mvp.ActiveSelf = isBest;
        levelUp.ActiveSelf = false;
        levelText.Value = LevelOf(unit.Attr.Level);
        if (growth is not null) Tweens.Value(0, 1, seconds, Advance).With(Ease.OutCubic).For(this);

        void Advance(float share)
        {
            var (level, filled, isHigher) = growth.LevelAt(share);
            if (isHigher && !levelUp.ActiveSelf) AudioController.Instance?.PlaySE("level_up").Forget();
            (levelText.Value, levelUp.ActiveSelf) = (LevelOf(level), isHigher);
            (expFill.FillAmount, favorFill.FillAmount) = (filled, growth.FavorAt(share));
        }

        static string LevelOf(int level) => string.Format(Tools.GetSystemText(SystemText.PlayerLevel), level);
    }
}
