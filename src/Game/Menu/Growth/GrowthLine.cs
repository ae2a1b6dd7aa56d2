namespace Kelto.MainScene;

/// <summary>One changed stat in the result window: old value, new value and difference. The new value counts up.</summary>
public sealed class GrowthLine : Component
{
    const float CountSeconds = 0.5f;

    [Authored] public Text title = null!, before = null!, currentValue = null!, gain = null!;
    [Authored] public Color better, worse;

    /// <summary>Shows the change of one stat and lets the new value count up.</summary>
    /// <param name="attribute">Index of the stat in <see cref="GrowthResult.GetStats"/>.</param>
    /// <param name="delay">Time until the new value starts to count up, in seconds.</param>
    public void CountUp(int attribute, int oldValue, int newValue, float delay)
    {
        title.Value = Tools.GetSystemText(attribute < ReformTexts.StatNames.Length ? ReformTexts.StatNames[attribute] : SystemText.CombatValue);
        (before.Value, gain.Value) = (ReformTexts.FormatStat(attribute, oldValue, "0"), ReformTexts.FormatStat(attribute, newValue - oldValue, "+0;-0"));
        gain.Color = ReformTexts.IsBetter(attribute, newValue - oldValue) ? better : worse;
        Tweens.Stop(this);
        Tweens.Value(-delay, CountSeconds, delay + CountSeconds, age =>
        {
            var fraction = Math.Clamp(age / CountSeconds, 0, 1);
            currentValue.Value = ReformTexts.FormatStat(attribute, MathF.Round(oldValue + (newValue - oldValue) * fraction), "0");
            gain.Alpha = fraction;
        }).With(Ease.Linear).For(this);
    }
}
