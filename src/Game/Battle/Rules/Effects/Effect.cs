namespace Kelto.BattleScene;

/// <summary>A small piece of what a command does.</summary>
/// <param name="effect">As the unit has it; what it notes down is its own.</param>
/// <param name="unit">On whom it acts.</param>
public delegate void UtilityAction(Utility effect, Character unit);

/// <summary>What a command does, moment by moment. Whatever is left out, it does not do.</summary>
public sealed class Effect
{
    public static readonly Effect Nothing = new();

    /// <summary>Each time that it is given to somebody, before anything else: reads its first values.</summary>
    public Action<Utility>? Begin { get; init; }

    /// <summary>Its moment has come, or it acts at once and is gone.</summary>
    public UtilityAction? Active { get; init; }

    /// <summary>It comes to stay with somebody. What it changes about her it takes back by itself if it says how in <see cref="Utility.TakeBack"/>.</summary>
    public UtilityAction? Added { get; init; }

    /// <summary>It leaves her.</summary>
    public UtilityAction? Removed { get; init; }

    /// <summary>What its holder goes through at another moment changes it.</summary>
    public UtilityAction? Answer { get; init; }

    /// <inheritdoc cref="Answer"/>
    public UtilityActiveTiming AnswersAt { get; init; }

    /// <summary>It is seen to act.</summary>
    public UtilityAction? Shown { get; init; }
}
