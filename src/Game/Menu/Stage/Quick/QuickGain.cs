namespace Kelto.MainScene;

/// <summary>A team member with the experience, affection and fatigue from a quick victory, which the player wins without a battle.</summary>
public sealed class QuickGain : Component
{
    [Authored] public CharacterSlot card = null!;
    [Authored] public SceneObject levelUp = null!, values = null!;
    [Authored] public Image expFill = null!, favorFill = null!;
    [Authored] public Text expText = null!, favorText = null!, fatigueText = null!;

    /// <param name="growth">The member's values before and after the quick victory; null for an empty slot.</param>
    /// <param name="seconds">Duration of the animation.</param>
    public void Show(UnitGrowth? growth, float seconds)
    {
        levelUp.ActiveSelf = false;
        values.ActiveSelf = growth?.Current is not null;
        card.Init(growth?.Current).Forget();
        card.SetUseState(null);
        if (growth?.Current is null) return;
        (expText.Value, favorText.Value, fatigueText.Value) = ($"+{growth.Exp}", $"+{growth.Favorability:0.#}", $"疲勞＋{growth.Fatigue}");
        Tweens.Value(0, 1, seconds, Advance).For(this);

        void Advance(float fraction)
        {
            var (level, filled, isHigher) = growth.GetLevel(fraction);
            card.SetLevel(level);
            levelUp.ActiveSelf = isHigher;
            (expFill.FillAmount, favorFill.FillAmount) = (filled, growth.GetFavorability(fraction));
            card.SetFatigueValue(growth.GetFatigue(fraction));
        }
    }
}
