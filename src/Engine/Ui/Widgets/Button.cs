namespace Engine;

/// <summary>A button that runs <see cref="Clicked"/> when the player taps it.</summary>
public sealed class Button : PressControl
{
    /// <summary>Runs all added actions in their order. Set it to null to remove all.</summary>
    [Authored] public Action? Clicked { get; set; }

    /// <summary>Runs the actions, even if the button is disabled or invisible.</summary>
    public void Click() => Clicked?.Invoke();

    protected override void Tap() => Click();
}
