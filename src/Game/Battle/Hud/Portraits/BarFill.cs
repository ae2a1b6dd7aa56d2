namespace Kelto.BattleScene;

public static class BarFill
{
    /// <summary>Fills a bar, such as a health bar, up to a new value. Returns the animation, or null if the bar changes at once.</summary>
    /// <param name="fraction">New value, as a fraction (0 to 1) of the full bar.</param>
    /// <param name="seconds">Duration of the change; 0 to change the bar at once.</param>
    public static Tween? Fill(this Image bar, float fraction, float seconds)
    {
        Tweens.Stop(bar);
        if (seconds > 0) return bar.FillTo(fraction, seconds);
        bar.FillAmount = fraction;
        return null;
    }
}
