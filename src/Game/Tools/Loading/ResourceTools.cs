namespace Kelto;

/// <summary>Loads sprites whose name depends on a value, such as the rarity of a unit.</summary>
public static class ResourceTools
{
    /// <summary>Loads the flower icon of an achievement.</summary>
    /// <param name="i_on">True if the achievement has been reached.</param>
    public static Task<Sprite?> GetFlowerSprite(bool i_on) => Load($"submission_icn_{State(i_on)}");

    /// <summary>Loads the background of a unit's card.</summary>
    public static Task<Sprite?> GetCharacterBg(int i_rarity) => Load(i_rarity is >= 2 and <= 5 ? $"ch_bg_{i_rarity}" : "ch_bg");

    public static Task<Sprite?> GetAiStretegySprite(AiStrategy i_aiStretegy, bool i_on)
        => Load($"battle_ai0{(int)(Enum.IsDefined(i_aiStretegy) ? i_aiStretegy : AiStrategy.FiveElementCounter)}_{State(i_on)}");

    static string State(bool isOn) => isOn ? "on" : "off";

    static Task<Sprite?> Load(string key) => AddressableTools.LoadAssetSpriteAsync(key);
}
