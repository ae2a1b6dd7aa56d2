namespace Kelto.BattleScene;

public static class BarFill
{
    /// <summary>Takes a bar to a share in so many seconds, or at once. Whatever moved it before has ended.</summary>
    public static Tween? Fill(this Image bar, float share, float seconds)
    {
        Tweens.Stop(bar);
        if (seconds > 0) return bar.FillTo(share, seconds);
        bar.FillAmount = share;
        return null;
    }
}
