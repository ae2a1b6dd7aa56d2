namespace Kelto.MainScene;

/// <summary>Button that pays for a draw in one way, such as tickets or crystals.</summary>
public sealed class GachaButton : Component
{
    [Authored] public Text ButtonPriceText = null!, nameText = null!;

    /// <summary>Formats of the price and of the button's name. "{0}" is replaced with the price or the name of the draw family.</summary>
    [Authored(Optional = true)] public string priceFormat = "{0}", nameFormat = "{0}";

    public void SetPriceText(string pStr) => ButtonPriceText.Value = string.Format(priceFormat, pStr);

    /// <param name="family">Display name of the draw family.</param>
    public void SetName(string family) => nameText.Value = string.Format(nameFormat, family);
}
