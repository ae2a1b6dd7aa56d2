namespace Kelto.MainScene;

/// <summary>The text that the companion says when the player changes the options that are children of this object.</summary>
public sealed class OptionExplanation : Component
{
    [Authored] public string text = "";
}
