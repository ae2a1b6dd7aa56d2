namespace Kelto;

/// <summary>Pictures that several screens choose by the same rule.</summary>
public static class ResourceTools
{
    /// <summary>The blossom of an achievement.</summary>
    public static Task<Sprite?> GetFlowerSprite(bool i_on) => Load($"submission_icn_{State(i_on)}");

    /// <summary>What is behind a unit on her card.</summary>
    public static Task<Sprite?> GetCharacterBg(int i_rarity) => Load(i_rarity is >= 2 and <= 5 ? $"ch_bg_{i_rarity}" : "ch_bg");

    public static Task<Sprite?> GetAiStretegySprite(AiStrategy i_aiStretegy, bool i_on)
        => Load($"battle_ai0{(int)(Enum.IsDefined(i_aiStretegy) ? i_aiStretegy : AiStrategy.FiveElementCounter)}_{State(i_on)}");

    static string State(bool isOn) => isOn ? "on" : "off";

    static Task<Sprite?> Load(string key) => AddressableTools.LoadAssetSpriteAsync(key);
}
