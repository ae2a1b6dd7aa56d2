namespace Kelto.MainScene;

/// <summary>The page of the options with all that has no page of its own.</summary>
[Unbuilt]
public static class OthersUI
{
    public static bool IsHelpActive() => false;
}
