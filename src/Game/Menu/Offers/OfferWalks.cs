/*
 * Defines walks that enter the game, open the offers and stop there, at the pass or at the rules.
 */
namespace Launcher;

sealed class OfferWalks : RoomWalks
{
    const string Offers = "Season/Offers";

    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["offers"] = visitor => InGame(visitor, Offers),
        ["pass"] = visitor => InGame(visitor, Offers, "Tabs/Pass"),
        ["offers-rules"] = visitor => InGame(visitor, Offers, "Content/Rules"),
    };
}
