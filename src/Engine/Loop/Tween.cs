namespace Engine;

/// <summary>
/// A change over game time. It starts by itself with the next step:
/// <c>panel.MoveTo(place, 0.3f).With(Ease.OutCubic).Then(Open);</c>
/// </summary>
public abstract class Tween
{
    double position;
    float delay;
    int passes = 1;
    int pass;
    bool goesBack;
    bool hasBegun;
    bool isInside;
    Action? done;

    protected Tween() => Tweens.Add(this);

    public bool IsPaused { get; private set; }

    /// <summary>Neither finished nor stopped; paused ones count.</summary>
    public bool IsAlive { get; private set; } = true;

    public bool IsPlaying => IsAlive && !IsPaused;

    internal object? Target { get; private set; }

    internal string? Tag { get; private set; }

    internal bool IsPart { get; set; }

    /// <summary>The seconds of one pass.</summary>
    protected abstract float Length { get; }

    protected Ease Ease { get; private set; }

    /// <summary>The seconds of all passes with the delay; endless ones count once.</summary>
    internal float TotalLength => delay + Length * Math.Max(passes, 1);

    public Tween With(Ease ease)
    {
        Ease = ease;
        return this;
    }

    public Tween After(float seconds)
    {
        delay = seconds;
        position = -seconds;
        return this;
    }

    /// <summary>Goes through it several times, or without end; each second time backwards if asked.</summary>
    public Tween Repeat(int times = int.MaxValue, bool backAndForth = false)
    {
        passes = times;
        goesBack = backAndForth;
        return this;
    }

    /// <summary>Runs when the tween has finished; not when it is stopped.</summary>
    public Tween Then(Action action)
    {
        done += action;
        return this;
    }

    /// <summary>Binds it to an object: it ends silently with it, and can be found by it.</summary>
    public Tween For(object target)
    {
        Target = target;
        return this;
    }

    public Tween Tagged(string tag)
    {
        Tag = tag;
        return this;
    }

    public Tween Pause()
    {
        IsPaused = true;
        return this;
    }

    public Tween Play()
    {
        IsPaused = false;
        return this;
    }

    /// <summary>Starts again from the beginning, also after the end.</summary>
    public Tween Restart()
    {
        position = -delay;
        Rewind();
        IsPaused = false;
        if (IsAlive) return this;
        IsAlive = true;
        Tweens.Add(this);
        return this;
    }

    /// <summary>Ends it where it is; its completion does not run.</summary>
    public void Stop() => IsAlive = false;

    /// <summary>Jumps to the end and runs the completion.</summary>
    public void Complete()
    {
        if (IsAlive) Seek(passes == int.MaxValue ? Length : Length * Math.Max(passes, 1), isLast: true);
    }

    /// <summary>Reads the values from which it starts.</summary>
    protected virtual void Begin() { }

    /// <summary>Shows the state at a time within one pass.</summary>
    protected abstract void Show(float time);

    /// <summary>Forgets what has happened in the last pass.</summary>
    protected internal virtual void Rewind()
    {
        if (hasBegun) Show(0);
        isInside = false;
        pass = 0;
        IsAlive |= IsPart;
    }

    internal void Advance(float seconds)
    {
        // Paused tweens end with their target, too. They would keep it in memory.
        if (Target is EngineObject { IsDestroyed: true }) Stop();
        if (IsPaused || !IsAlive) return;
        position += seconds;
        if (position >= 0) Seek(position, isLast: false);
    }

    /// <summary>As part of a sequence: shows the state at a time from its own start, delay included.</summary>
    internal void SeekPart(double time)
    {
        if (Target is EngineObject { IsDestroyed: true }) return;
        var wasInside = isInside;
        isInside = time >= delay;
        if (isInside && (IsAlive || time < TotalLength))
        {
            IsAlive = true;
            Seek(time - delay, isLast: false);
        }
        else if (!isInside)
        {
            IsAlive = true;
            if (wasInside) Show(0);
        }
    }

    void Seek(double time, bool isLast)
    {
        if (!hasBegun)
        {
            hasBegun = true;
            Begin();
        }
        var length = Length;
        var reached = length > 0 ? (int)Math.Min(time / length, int.MaxValue) : passes;
        var isOver = isLast || reached >= passes || length <= 0;
        if (isOver) reached = Math.Max(Math.Min(passes, reached) - 1, 0);
        if (reached > pass) Turn(reached, length);

        var local = isOver ? length : (float)(time - (double)reached * length);
        Show(IsBackwards(reached) ? length - local : local);
        if (!isOver || !IsAlive) return;
        IsAlive = false;
        done?.Invoke();
    }

    // A pass that ended between two frames is shown to its end, so that nothing in it is left out.
    void Turn(int reached, float length)
    {
        Show(IsBackwards(pass) ? 0 : length);
        if (!goesBack) Rewind();
        pass = reached;
    }

    bool IsBackwards(int number) => goesBack && number % 2 == 1;
}
