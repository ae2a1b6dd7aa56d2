namespace Kelto.Editors;

/// <summary>Switches the outline and the colour gradient of a text on and off.</summary>
public sealed class TextPlusSample : Component
{
    [Authored] public TextPlus title = null!;

    public void ShowOutline(bool isOn) => title.isOutline = isOn;

    public void ShowGradient(bool isOn) => title.isGradient = isOn;
}
