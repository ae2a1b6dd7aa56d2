namespace Kelto;

/// <summary>Asks how many of an item are to be used.</summary>
[Unbuilt]
public sealed class SetQuantityUI : UIView<ItemInfoBoxUIControl>
{
    /// <param name="check">Whether there is room for so many.</param>
    public Task SetupCurrentItemInfo(int itemID, int owned, Action<int> ok, Func<int, bool> check)
    {
        ok(1);
        return Task.CompletedTask;
    }

    public override void Show(bool FadeIn, float duration = alphaSpeed)
    {
    }
}
