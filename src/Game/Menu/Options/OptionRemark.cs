namespace Kelto.MainScene;

/// <summary>What is said of an option when it is touched.</summary>
public sealed class OptionRemark : Component
{
    [Authored] public string text = "";
}
