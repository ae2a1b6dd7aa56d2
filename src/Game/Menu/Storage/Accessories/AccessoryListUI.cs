namespace Kelto.MainScene;

/// <summary>The list of the player's accessories.</summary>
[Unbuilt]
public static class AccessoryListUI
{
    /// <summary>What taking things apart gives.</summary>
    public readonly record struct AccessoryResource(int coin, int ore);
}
