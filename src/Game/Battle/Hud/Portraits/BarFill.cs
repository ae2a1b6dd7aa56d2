namespace Kelto.BattleScene;

public static class BarFill
{
    /// <summary>Changes the fill of a bar, in some seconds or at once. An earlier change ends.</summary>
    public static Tween? Fill(this Image bar, float share, float seconds)
    {
        Tweens.Stop(bar);
        if (seconds > 0) return bar.FillTo(share, seconds);
        bar.FillAmount = share;
        return null;
    }
}
