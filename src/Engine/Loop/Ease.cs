namespace Engine;

/// <summary>Speed curve of a tween, which changes a value over time.</summary>
public enum Ease
{
    OutQuad,
    Linear,
    InQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuint,
    OutQuint,
    InOutSine,
    OutCircular,
    OutBack,

    /// <summary>Keeps the start value and jumps to the end value at the end.</summary>
    Hold,
}

public static class Eases
{
    /// <summary>Returns the progress of the value for a progress in time. Both range from 0 to 1; <see cref="Ease.OutBack"/> exceeds 1 for a moment.</summary>
    public static float At(this Ease ease, float t) => ease switch
    {
        Ease.Linear => t,
        Ease.InQuad => In(t, 2),
        Ease.OutQuad => Out(t, 2),
        Ease.InOutQuad => InOut(t, 2),
        Ease.InCubic => In(t, 3),
        Ease.OutCubic => Out(t, 3),
        Ease.InOutCubic => InOut(t, 3),
        Ease.InQuint => In(t, 5),
        Ease.OutQuint => Out(t, 5),
        Ease.InOutSine => (1 - MathF.Cos(MathF.PI * t)) / 2,
        Ease.OutCircular => MathF.Sqrt(1 - (t - 1) * (t - 1)),
        Ease.OutBack => 1 + 2.70158f * MathF.Pow(t - 1, 3) + 1.70158f * (t - 1) * (t - 1),
        Ease.Hold => t < 1 ? 0 : 1,
        _ => throw new ArgumentOutOfRangeException(nameof(ease)),
    };

    static float In(float t, int power) => MathF.Pow(t, power);

    static float Out(float t, int power) => 1 - MathF.Pow(1 - t, power);

    static float InOut(float t, int power) => t < 0.5f ? In(2 * t, power) / 2 : 1 - In(2 - 2 * t, power) / 2;
}
