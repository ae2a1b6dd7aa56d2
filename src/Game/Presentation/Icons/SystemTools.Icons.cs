namespace Kelto;

public static partial class SystemTools
{
    /// <summary>Of the unit on the main screen.</summary>
    public static Task<Sprite?> GetSecretaryIcon()
        => Secretary is { } unit ? SabrelPreset.Instance.GetSmallIconSprite(unit.PresetID) : Task.FromResult<Sprite?>(null);
}
