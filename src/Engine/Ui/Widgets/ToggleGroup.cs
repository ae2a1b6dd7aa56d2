namespace Engine;

/// <summary>Allows only one of its toggles to be on.</summary>
public sealed class ToggleGroup : Component
{
    /// <summary>True if the player can switch off the toggle that is on. Code always can.</summary>
    [Authored] public bool AllowsNone { get; set; }
}
