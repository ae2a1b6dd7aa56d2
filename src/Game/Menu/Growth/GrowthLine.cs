namespace Kelto.MainScene;

/// <summary>One changed stat in the result window: old value, new value and difference. The new value counts up.</summary>
public sealed class GrowthLine : Component
{
    const float CountSeconds = 0.5f;

    [Authored] public Text title = null!, before = null!, now = null!, gain = null!;
    [Authored] public Color better, worse;

    /// <param name="attribute">Index of the stat in <see cref="GrowthResult.ValuesOf"/>.</param>
    public void Count(int attribute, int old, int reached, float wait)
    {
        title.Value = Tools.GetSystemText(attribute < ReformTexts.Names.Length ? ReformTexts.Names[attribute] : SystemText.CombatValue);
        (before.Value, gain.Value) = (ReformTexts.Write(attribute, old, "0"), ReformTexts.Write(attribute, reached - old, "+0;-0"));
        gain.Color = ReformTexts.IsBetter(attribute, reached - old) ? better : worse;
        Tweens.Stop(this);
        Tweens.Value(-wait, CountSeconds, wait + CountSeconds, age =>
        {
            var share = Math.Clamp(age / CountSeconds, 0, 1);
            now.Value = ReformTexts.Write(attribute, MathF.Round(old + (reached - old) * share), "0");
            gain.Alpha = share;
        }).With(Ease.Linear).For(this);
    }
}
