/*
 * Defines scripts that visit the offers, the packages and the pass. Those that need a subscription
 * go through Subscribe, which buys the card, taps the rewards away and only then continues with
 * the script's own taps.
 */
using System.Numerics;
using Kelto;

namespace Launcher;

sealed class OfferScripts : UiScripts
{
    const string Offers = "Season/Offers", Packages = "Tabs/Packages";

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["offers"] = visitor => InGame(visitor, Offers),
        ["offers-used"] = Subscribe,
        ["offers-money"] = visitor => InGame(visitor, Offers, "Card(Clone)/Buy"),
        ["offers-rules"] = visitor => InGame(visitor, Offers, "Content/Rules"),
        ["packages-locked"] = visitor => InGame(visitor, Offers, Packages),
        ["packages"] = visitor => Subscribe(visitor, Packages),
        ["packages-buy"] = visitor => Subscribe(visitor, Packages, "Package(Clone)/Buy"),
        ["pass-next"] = visitor => InGame(visitor, Offers, "Tabs/Pass", "Levels/Right"),
        ["pass-bought"] = visitor => InGame(visitor, Offers, "Tabs/Pass", "Content/Buy", "dialogUI/Box/Buttons/button1"),
        ["pass"] = visitor => InGame(visitor, Offers, "Tabs/Pass"),
    };

    static bool IsRewarded() => Scenes.Find<SpoilUI>() is { activeInHierarchy: true };

    /// <summary>
    /// Lets the method serve directly as a script. The explicit empty list selects the other
    /// overload; without it, this method would call itself.
    /// </summary>
    static Task Subscribe(Visitor visitor) => Subscribe(visitor, []);

    static async Task Subscribe(Visitor visitor, params string[] tapped)
    {
        await InGame(visitor, Offers, "Card(Clone)/Buy", "dialogUI/Box/Buttons/button1");
        // The rewards appear some time after the purchase. Without this wait, the loop below could
        // end at once, and the next taps would meet the reward window.
        await MainThread.Until(IsRewarded);
        while (IsRewarded()) await visitor.Tap(Vector2.One);
        await visitor.Tap(tapped);
    }
}
