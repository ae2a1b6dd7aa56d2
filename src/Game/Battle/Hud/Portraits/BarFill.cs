namespace Kelto.BattleScene;

public static class BarFill
{
    /// <summary>Changes how far a bar is filled, and stops an earlier change. Returns the animation, or null if the bar changes at once.</summary>
    /// <param name="fraction">New fill, as a fraction (0 to 1).</param>
    /// <param name="seconds">Duration of the change; 0 to change the bar at once.</param>
    public static Tween? Fill(this Image bar, float fraction, float seconds)
    {
        Tweens.Stop(bar);
        if (seconds > 0) return bar.FillTo(fraction, seconds);
        bar.FillAmount = fraction;
        return null;
    }
}
