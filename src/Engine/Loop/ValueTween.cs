using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Takes one value from where it is to another.</summary>
sealed class ValueTween<T>(float seconds, Func<T> read, Action<T> write, T end, Func<T, T, float, T> mix) : Tween
{
    T start = default!;
    bool mustTakeOver = true;

    /// <summary>The property of the target that it drives. Of several tweens on one property the youngest drives it; the others run out unseen.</summary>
    public string? Property { get; init; }

    protected override float Length => Math.Max(seconds, 0);

    protected internal override void Rewind()
    {
        base.Rewind();
        mustTakeOver = true;
    }

    protected override void Begin() => start = read();

    protected override void Show(float time)
    {
        if (!IsDriving()) return;
        write(seconds <= 0 || time >= seconds ? end : mix(start, end, Ease.At(time / seconds)));
    }

    bool IsDriving()
    {
        if (Property is null || Target is null) return true;
        var drivers = Drivers.OfTarget.GetOrCreateValue(Target);
        if (mustTakeOver) drivers[Property] = this;
        mustTakeOver = false;
        return drivers[Property] == this;
    }
}

static class Drivers
{
    /// <summary>Which tween drives which property; forgotten with the target.</summary>
    public static readonly ConditionalWeakTable<object, Dictionary<string, Tween>> OfTarget = [];
}
