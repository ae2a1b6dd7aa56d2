namespace Engine;

/// <summary>Does something when it is tapped.</summary>
public sealed class Button : PressControl
{
    /// <summary>Run in the order in which they were added; null takes all away.</summary>
    [Authored] public Action? Clicked { get; set; }

    /// <summary>As if it were tapped, whether or not it can be used or seen.</summary>
    public void Click() => Clicked?.Invoke();

    protected override void Tap() => Click();
}
