namespace Engine;

/// <summary>
/// A change over game time. It starts automatically in the next frame:
/// <c>panel.MoveTo(place, 0.3f).With(Ease.OutCubic).Then(Open);</c>
/// </summary>
public abstract class Tween
{
    double position;
    float delay;
    int cycles = 1;
    int cycle;
    bool goesBack;
    bool hasStarted;
    bool isInside;
    Action? done;

    protected Tween() => Tweens.Add(this);

    public bool IsPaused { get; private set; }

    /// <summary>True until the tween is finished or stopped, also while it is paused.</summary>
    public bool IsAlive { get; private set; } = true;

    public bool IsPlaying => IsAlive && !IsPaused;

    internal object? Target { get; private set; }

    internal string? Tag { get; private set; }

    internal bool IsPart { get; set; }

    /// <summary>Duration of one cycle in seconds.</summary>
    protected abstract float Length { get; }

    protected Ease Ease { get; private set; }

    /// <summary>Duration of all cycles including the delay, in seconds. An endless tween counts as one cycle.</summary>
    internal float TotalLength => delay + Length * Math.Max(cycles, 1);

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

    /// <summary>Repeats the tween.</summary>
    /// <param name="times">Number of cycles; endless by default.</param>
    /// <param name="backAndForth">True if every second cycle runs backwards.</param>
    public Tween Repeat(int times = int.MaxValue, bool backAndForth = false)
    {
        cycles = times;
        goesBack = backAndForth;
        return this;
    }

    /// <summary>Adds an action that runs when the tween is finished. It does not run if the tween is stopped.</summary>
    public Tween Then(Action action)
    {
        done += action;
        return this;
    }

    /// <summary>Binds the tween to an object. It stops when the object is destroyed, and <see cref="Tweens"/> can find it by the object.</summary>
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

    /// <summary>Starts the tween from its beginning, even if it was finished.</summary>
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

    /// <summary>Stops the tween at its current value. The completion action does not run.</summary>
    public void Stop() => IsAlive = false;

    /// <summary>Jumps to the end value and runs the completion action.</summary>
    public void Complete()
    {
        if (IsAlive) Seek(cycles == int.MaxValue ? Length : Length * Math.Max(cycles, 1), isLast: true);
    }

    /// <summary>Runs when the tween starts. Reads the values from which the tween starts.</summary>
    protected virtual void Begin() { }

    /// <summary>Applies the state at a time within one cycle, in seconds.</summary>
    protected abstract void Show(float time);

    /// <summary>Prepares the tween for another cycle.</summary>
    protected internal virtual void Rewind()
    {
        if (hasStarted) Show(0);
        isInside = false;
        cycle = 0;
        IsAlive |= IsPart;
    }

    internal void Advance(float seconds)
    {
        // Stop the tween if its object is destroyed, even if the tween is paused. It would otherwise keep the object in memory.
        if (Target is EngineObject { IsDestroyed: true }) Stop();
        if (IsPaused || !IsAlive) return;
        position += seconds;
        if (position >= 0) Seek(position, isLast: false);
    }

    /// <summary>Applies the state of a tween that belongs to a <see cref="Sequence"/>.</summary>
    /// <param name="time">Seconds since the start of the tween, including its delay.</param>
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
        if (!hasStarted)
        {
            hasStarted = true;
            Begin();
        }
        var length = Length;
        var reached = length > 0 ? (int)Math.Min(time / length, int.MaxValue) : cycles;
        var isOver = isLast || reached >= cycles || length <= 0;
        if (isOver) reached = Math.Max(Math.Min(cycles, reached) - 1, 0);
        if (reached > cycle) StartCycle(reached, length);

        var local = isOver ? length : (float)(time - (double)reached * length);
        Show(IsBackwards(reached) ? length - local : local);
        if (!isOver || !IsAlive) return;
        IsAlive = false;
        done?.Invoke();
    }

    // Starts another cycle. The previous cycle has ended between two frames, so its end is shown first. Otherwise, actions at its end would be skipped.
    void StartCycle(int reached, float length)
    {
        Show(IsBackwards(cycle) ? 0 : length);
        if (!goesBack) Rewind();
        cycle = reached;
    }

    bool IsBackwards(int number) => goesBack && number % 2 == 1;
}
