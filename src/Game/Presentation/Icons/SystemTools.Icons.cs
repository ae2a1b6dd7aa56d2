namespace Kelto;

public static partial class SystemTools
{
    /// <summary>Loads the icon of the secretary, the unit on the main screen. Returns null if the player has not selected one.</summary>
    public static Task<Sprite?> GetSecretaryIcon()
        => Secretary is { } unit ? SabrelPreset.Instance.GetSmallIconSprite(unit.PresetID) : Task.FromResult<Sprite?>(null);
}
