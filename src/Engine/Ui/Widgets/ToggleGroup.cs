namespace Engine;

/// <summary>Lets only one of its toggles be on.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>Whether a tap can switch off the one that is on. Code always can.</summary>
    [Authored] public bool AllowsNone { get; set; }
}
