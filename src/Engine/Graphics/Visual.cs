namespace Engine;

/// <summary>Which side of the scene's sprite masks is seen.</summary>
public enum MaskSide { Both, Inside, Outside }

/// <summary>Anything in the scene that is drawn by itself: a sprite, a model, a line, particles.</summary>
public abstract class Visual : Component
{
    static readonly List<Visual> running = [];

    /// <summary>See <see cref="SortingLayers"/>.</summary>
    [Authored] public string SortingLayer { get; set; } = "";

    /// <summary>Among all that one can see through, interfaces included, higher ones of a sorting layer are drawn later.</summary>
    [Authored] public int Order { get; set; }

    /// <summary>Which side of the scene's sprite masks it shows.</summary>
    [Authored] public MaskSide MaskSide { get; set; }

    internal static IReadOnlyList<Visual> Running => running;

    /// <summary>Adds what the view shows of it.</summary>
    internal abstract void Draw(View view, DrawList draws);

    protected override void OnEnabled() => running.Add(this);

    protected override void OnDisabled() => running.Remove(this);
}
