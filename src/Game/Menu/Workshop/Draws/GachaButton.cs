namespace Kelto.MainScene;

/// <summary>Button that pays for a workshop draw in one way, such as tickets or crystals.</summary>
public sealed class GachaButton : Component
{
    [Authored] public Text ButtonPriceText = null!, nameText = null!;

    /// <summary>
    /// Formats of the price and of the button's name. "{0}" is replaced with the price in <c>priceFormat</c>, and with "鍛造" (units) or "精工" (accessories) in
    /// <c>nameFormat</c>.
    /// </summary>
    [Authored(Optional = true)] public string priceFormat = "{0}", nameFormat = "{0}";

    public void SetPriceText(string pStr) => ButtonPriceText.Value = string.Format(priceFormat, pStr);

    /// <param name="family">Name that players see for this kind of draw: "鍛造" for units, "精工" for accessories.</param>
    public void SetName(string family) => nameText.Value = string.Format(nameFormat, family);
}
