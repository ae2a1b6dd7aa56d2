using Kelto.Networking;

namespace Kelto;

public static partial class UITools
{
    /// <summary>
    /// Creates an animation that counts from 0 to a number in a text. Numbers that are not negative get a plus sign. The caller must start the animation.
    /// </summary>
    /// <param name="i_duration">Duration in seconds.</param>
    public static Tween CreateTextTween(Text i_text, int i_endValue, float i_duration)
    {
        var sign = i_endValue >= 0 ? "+" : "";
        i_text.Value = $"{sign}0";
        return i_text.CountTo(0, i_endValue, i_duration, sign + "{0}").Pause();
    }

    /// <summary>Creates an animation in which a text with a gradient fades in and out again. The caller must start the animation.</summary>
    /// <param name="i_duration">Duration of both fades together, in seconds.</param>
    public static Tween CreateTextPlusAlphaShowTween(TextPlus i_text, float i_duration)
    {
        Show(0);
        return Tweens.Value(0, 1, i_duration / 2, Show).Repeat(2, backAndForth: true).For(i_text).Pause();

        void Show(float alpha) => (i_text.color1, i_text.color2) = (i_text.color1 with { A = alpha }, i_text.color2 with { A = alpha });
    }

    /// <summary>Combines rewards of the same kind into one entry with their total quantity. The order of their first appearance remains.</summary>
    public static List<Spoil> MergePiles(List<Spoil> dropList)
        => [.. dropList.GroupBy(drop => (drop.spoilType, drop.spoilID)).Select(group
            => new Spoil { spoilType = group.Key.spoilType, spoilID = group.Key.spoilID, quantity = group.Sum(drop => drop.quantity) })];
}
