namespace Kelto;

public static partial class SystemTools
{
    /// <summary>Loads the icon of the unit on the main screen; null if there is none.</summary>
    public static Task<Sprite?> GetSecretaryIcon()
        => Secretary is { } unit ? SabrelPreset.Instance.GetSmallIconSprite(unit.PresetID) : Task.FromResult<Sprite?>(null);
}
