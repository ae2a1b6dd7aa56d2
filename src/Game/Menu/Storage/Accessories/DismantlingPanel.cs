/*
 * Counts the coin and ore texts from the amounts last shown to the new ones, and pulses the flame
 * only when the coins rise.
 */
namespace Kelto.MainScene;

/// <summary>Panel beside the accessories. It shows the coins and ore for the selected accessories.</summary>
public sealed class DismantlingPanel : Component
{
    const float CountSeconds = 0.3f, FlamePulseScale = 1.15f;

    [Authored] public Text coinText = null!, oreText = null!;
    [Authored] public Button dismantleBtn = null!, resetBtn = null!;
    [Authored] public Transform flame = null!;

    AccessoryListUI.AccessoryResource shown;

    public void Show(AccessoryListUI.AccessoryResource yield)
    {
        if (yield.coin > shown.coin)
        {
            flame.LocalScale = new Vector3(FlamePulseScale);
            flame.ScaleTo(1, CountSeconds);
        }
        coinText.CountTo(shown.coin, yield.coin, CountSeconds);
        oreText.CountTo(shown.ore, yield.ore, CountSeconds);
        // Stored after both counts have read the old amounts. It is the start of the next count:
        // after 100, a yield of 250 counts from 100.
        shown = yield;
    }
}
