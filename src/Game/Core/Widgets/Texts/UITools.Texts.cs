using Kelto.Networking;

namespace Kelto;

public static partial class UITools
{
    /// <summary>Counts up to a number in a text, with a plus where it is a gain. Waits to be played.</summary>
    public static Tween CreateTextTween(Text i_text, int i_endValue, float i_duration)
    {
        var sign = i_endValue >= 0 ? "+" : "";
        i_text.Value = $"{sign}0";
        return i_text.CountTo(0, i_endValue, i_duration, sign + "{0}").Pause();
    }

    /// <summary>Lets a text with a gradient light up and fade again. Waits to be played.</summary>
    public static Tween CreateTextPlusAlphaShowTween(TextPlus i_text, float i_duration)
    {
        Show(0);
        return Tweens.Value(0, 1, i_duration / 2, Show).Repeat(2, backAndForth: true).For(i_text).Pause();

        void Show(float alpha) => (i_text.color1, i_text.color2) = (i_text.color1 with { A = alpha }, i_text.color2 with { A = alpha });
    }

    /// <summary>Rewards in which everything is listed once, in the order in which it came first.</summary>
    public static List<Spoil> MergePiles(List<Spoil> dropList)
        => [.. dropList.GroupBy(drop => (drop.spoilType, drop.spoilID)).Select(pile
            => new Spoil { spoilType = pile.Key.spoilType, spoilID = pile.Key.spoilID, quantity = pile.Sum(drop => drop.quantity) })];
}
