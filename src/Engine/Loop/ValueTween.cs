using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Changes a value from its current state to an end value.</summary>
sealed class ValueTween<T>(float seconds, Func<T> read, Action<T> write, T end, Func<T, T, float, T> mix) : Tween
{
    T start = default!;
    bool isNewest = true;

    /// <summary>
    /// Name of the property that the tween changes. If several tweens change the same property of an object, only the newest one has an effect. If the name is
    /// null, the tween always has an effect.
    /// </summary>
    public string? Property { get; init; }

    protected override float Length => Math.Max(seconds, 0);

    protected internal override void Rewind()
    {
        base.Rewind();
        isNewest = true;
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
        var drivers = Drivers.ByTarget.GetOrCreateValue(Target);
        if (isNewest) drivers[Property] = this;
        isNewest = false;
        return drivers[Property] == this;
    }
}

static class Drivers
{
    /// <summary>The tween that currently changes each property of an object. The entry disappears with the object.</summary>
    public static readonly ConditionalWeakTable<object, Dictionary<string, Tween>> ByTarget = [];
}
