/*
 * Tests the bar that shows the player's currencies: its content when the screen changes while a
 * counter is still loading, and its visibility while windows lie on top of each other. Both tests
 * change the player's values directly and then read the texts in the scene.
 */
using Kelto.MainScene;
using Kelto.ShopScene;

namespace Kelto.Tests;

public class ResourceBarTests
{
    [Fact]
    public void BarShowsCurrenciesOfLastScreen() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var (bar, player) = (Dialogs.m_resourcesUIControl, User.Player);
        // Started but deliberately not awaited. The bar is cleared while this counter may still be
        // loading, and it must not appear among those of the next screen.
        var late = Add(SpoilType.Item, 1002);
        bar.RemoveAllResourceObjs();
        await Task.WhenAll(late, Add(SpoilType.Item, 1001), Add(SpoilType.Currency, (int)Currency.Crystal));
        // Five counters are requested, but two are expected: the tickets, and one for both kinds
        // of crystals, which shows Crystal_Paid + 7.
        await Add(SpoilType.Currency, (int)Currency.Crystal_Paid);
        await Add(SpoilType.Item, 2501);

        player.Crystal = 7;
        bar.RefreshInfo();
        await game.Frames(1);
        var tickets = User.ItemNetwork.GetItemQuantity(1001);
        Assert.Equal([$"{tickets}", $"{player.Crystal_Paid + 7}"], Scenes.FindAll<ResourcesUI_Obj>().Select(static counter => counter.m_text.Value));

        // The sum is 1,999,999,998, ten digits wide and still within the range of int.
        player.Crystal = player.Crystal_Paid = 999_999_999;
        bar.RefreshInfo();
        await game.Frames(1);
        Assert.All(Scenes.FindAll<ResourcesUI_Obj>(), static counter => Assert.True(counter.m_text.PreferredWidth <= counter.m_text.Rect.Rect.Width, "It breaks into two lines."));
        await game.Tap("RiseStones(Clone)");
        await game.Until(() => Scenes.FindObject("RiseStoneList") is not null);

        Task Add(SpoilType type, int id) => bar.AddResourceObj(type, id, TutorialAccessType.Null, null, null);
    });

    [Fact]
    public void BarStaysHiddenUntilLastWindowCloses() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await game.Tap("PlayerInfo/Card");
        MainManager.GetInstance()!.topMainUIControl.ForceOpenNormalNewsUI(null);
        Dialogs.m_resourcesUIControl.OpenResourcesUI();
        // Changed while the bar is hidden, so the 7 at the end proves that it shows current values
        // when it returns.
        User.Player.Coin = 7;
        await MainScreen.LeaveNews(game);
        // The news is closed, but the player window is still open.
        Assert.Null(Scenes.FindObject("CurrencyBar"));
        await game.Tap("PlayerWindow/Box/Close");
        await game.Until(() => game.Text("CurrencyBar/Counter(Clone)") == "7");
    });
}
