namespace Kelto.MainScene;

/// <summary>A way to pay for a draw.</summary>
public sealed class GachaButton : Component
{
    [Authored] public Text ButtonPriceText = null!, nameText = null!;

    /// <summary>What is written of the price, and what it is called in each family: "{0}".</summary>
    [Authored(Optional = true)] public string priceFormat = "{0}", nameFormat = "{0}";

    public void SetPriceText(string pStr) => ButtonPriceText.Value = string.Format(priceFormat, pStr);

    /// <param name="family">What the draws are called.</param>
    public void SetName(string family) => nameText.Value = string.Format(nameFormat, family);
}
