namespace Kelto.MainScene;

/// <summary>Panel in which the player buys shop items with the exchange points from a workshop draw.</summary>
public sealed class ExchangeUI : Component
{
    const float CountSeconds = 0.3f;

    [Authored] public Text title = null!, date = null!, pointCount = null!, note = null!;
    [Authored] public ExchangeUIItem exchangeUIItem = null!;
    [Authored] public ScrollView scroll = null!;
    [Authored] public Button closeBtn = null!;

    int point;

    Rows<ExchangeUIItem> Items => field ??= new(exchangeUIItem);

    public void Init() => closeBtn.Clicked = () => Enable(false);

    /// <param name="_note">Explains how the player earns points.</param>
    public void SetInfo(string _title, string _date, string _note) => (title.Value, date.Value, note.Value) = (_title, _date, _note);

    /// <summary>Sets the player's points. Call it before <c>SetExchangeItem</c>, which compares each price with them.</summary>
    public void SetCurrentPoint(int currentPoint)
    {
        point = currentPoint;
        pointCount.Value = $"{point}";
    }

    /// <param name="action">Called with the selected shop item and the quantity.</param>
    public void SetExchangeItem(List<ShopPreset> spL, Action<ShopPreset, int> action)
    {
        scroll.Position = Vector2.One;
        Items.Clear();
        foreach (var item in spL) Items.Add().Initialized(item, point, action);
    }

    /// <summary>Subtracts a price from the displayed points. The task ends when the counting animation has finished.</summary>
    public Task Pay(int price)
    {
        AudioController.Instance?.PlaySE("coins").Forget();
        var counting = pointCount.CountTo(point, point -= price, CountSeconds);
        return MainThread.Until(() => !counting.IsAlive);
    }

    public void Enable(bool enable) => Object.ActiveSelf = enable;
}
