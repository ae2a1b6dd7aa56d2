namespace Engine;

/// <summary>Runs tweens, pauses and actions in succession or in parallel.</summary>
public sealed class Sequence : Tween
{
    readonly List<(float Start, Tween Tween)> parts = [];
    float lastStart;
    float length;

    protected override float Length => length;

    /// <summary>Starts the tween after everything that was added before.</summary>
    public Sequence Append(Tween tween)
    {
        lastStart = length;
        return Insert(tween);
    }

    /// <summary>Starts the tween together with the one that was appended last.</summary>
    public Sequence Join(Tween tween) => Insert(tween);

    public Sequence Pause(float seconds)
    {
        lastStart = length;
        length += seconds;
        return this;
    }

    public Sequence Call(Action action) => Append(new EmptyTween().Then(action));

    protected internal override void Rewind()
    {
        // Reset the tweens from the last one to the first. If two tweens change the same property, it then has the start value of the first one.
        for (var i = parts.Count - 1; i >= 0; i--) parts[i].Tween.Rewind();
        base.Rewind();
    }

    protected override void Show(float time)
    {
        foreach (var (start, tween) in parts)
            if (IsAlive) tween.SeekPart(time - start);
    }

    Sequence Insert(Tween tween)
    {
        tween.IsPart = true;
        Tweens.Remove(tween);
        parts.Add((lastStart, tween));
        length = Math.Max(length, lastStart + tween.TotalLength);
        return this;
    }

    sealed class EmptyTween : Tween
    {
        protected override float Length => 0;

        protected override void Show(float time) { }
    }
}
