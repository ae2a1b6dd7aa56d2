namespace Kelto;

/// <summary>The pictures and templates that all screens share, and the closing of what the player taps beside.</summary>
[Unbuilt]
public sealed class GameUISystem : Component
{
    public Task InitSprite() => Task.CompletedTask;

    public Sprite? GetCurrencySprite(Currency i_currency) => null;

    public Sprite? GetExpSprite(ExpType i_expType) => null;

    public Sprite? GetItemSlotRarityBGSprite(int rarity) => null;

    public void RegisterCloseDetect(Camera? uiCamera, List<RectTransform>? uiRects, Action? closeAction)
    {
    }

    public void ClickCloseDetection()
    {
    }
}
