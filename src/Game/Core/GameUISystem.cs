namespace Kelto;

/// <summary>The pictures and templates that all screens share.</summary>
[Unbuilt]
public static class GameUISystem
{
    public static Sprite? GetCurrencySprite(Currency i_currency) => null;

    public static Sprite? GetExpSprite(ExpType i_expType) => null;

    public static Sprite? GetItemSlotRarityBGSprite(int rarity) => null;
}
