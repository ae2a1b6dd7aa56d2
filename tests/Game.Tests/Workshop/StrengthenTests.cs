/*
 * Checks that strengthening an accessory consumes the chosen materials and reaches the level that
 * the screen predicts, whether it is opened from the accessory list or from a unit's page. Both
 * tests first draw accessories to have enough materials, then select them with the Auto button and
 * confirm. The second test also covers a lost response: another client sends the request, the
 * game's own request times out, and the result must appear after a new login.
 */
using System.Text.RegularExpressions;
using Kelto.MainScene;
using Kelto.Networking;

namespace Kelto.Tests;

public sealed class StrengthenTests
{
    const string Confirm = "Check/Content/ButtonGroup/Check", Yes = "dialogUI/Box/Buttons/button1", No = "dialogUI/Box/Buttons/button2";

    const int TenDrawsWithTickets = 4;

    static AccessoryNetwork Accessories => User.AccessoryNetwork;

    /// <summary>
    /// The view is fetched from the current control each time, since the screen is opened
    /// repeatedly. It exists only after the strengthening screen has been opened.
    /// </summary>
    static AccessoryStrengthenUI List => AccessoryStrengthenUIControl.GetInstance()!.accessoryStrengthenView;

    [Fact]
    public void StrengtheningReachesPredictedLevel() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        Assert.NotNull(await User.WorkshopNetwork.NewSeiko(1, TenDrawsWithTickets));
        // The first accessory is strengthened. The last one is locked to prove that locked ones
        // aren't offered as material.
        var (target, locked) = (Accessories.AccessoryDict.Values.First(), Accessories.AccessoryDict.Values.Last());
        Assert.True(await Accessories.ChangeAccessoryLockState([locked.ID]));
        await game.Tap("Buttons/Armory");
        await game.Tap("Tabs/Accessories");
        await game.Until(static () => Scenes.FindObject("Accessories/GridManager") is not null);
        MainManager.GetInstance()!.accessoryListUIControl!.accessoryListView.OpenInfoBox(target.ID);
        await game.Tap("accessoryInfoBoxUI/Box/Uses/Strengthen");

        await game.Until(static () => Scenes.FindObject("Target/Strengthen") is not null);
        // Without any material selected, strengthening must be impossible.
        Assert.False(List.target.strengthenBtn.mainBtn.Interactable);
        // Two cards fewer than accessories: neither the target nor the locked one can be used up.
        Assert.Equal(Accessories.AccessoryDict.Count - 2, List.slotDict.Values.Count(static card => card.Object.ActiveSelf));
        await game.Tap("Tools/Auto");
        var chosen = List.slotDict.Values.Where(static card => card.IsSelected).Select(static card => card.ID).ToList();
        // The prediction contains colour tags, which are removed for the comparison. The display
        // counts from 1, so "1/10" is stored level 0, and any other text means that Auto selected
        // enough for at least one level.
        var foreseen = Regex.Replace(List.target.predictionLevelText.Value, "<.*?>", "");
        Assert.NotEqual("1/10", foreseen);

        // One of the materials is already upgraded, so a second dialog appears. Its button "No" keeps all materials.
        Accessories.AccessoryDict[chosen[0]].Level = 1;
        await game.Tap("Target/Strengthen");
        await game.Tap(Confirm);
        await game.Tap(No);
        Assert.All(chosen, static id => Assert.Contains(id, Accessories.AccessoryDict.Keys));
        // The level was changed only on this device. Setting it back keeps the second dialog from
        // appearing when the player confirms again.
        Accessories.AccessoryDict[chosen[0]].Level = 0;
        await game.Tap(Confirm);
        // Once the material is gone, the prediction has no more materials to count and must show
        // the level that was foreseen before.
        await game.Until(() => !Accessories.AccessoryDict.ContainsKey(chosen[0]) && List.target.predictionLevelText.Value == foreseen);
        Assert.Equal(foreseen, $"{Accessories.AccessoryDict[target.ID].Level + 1}/10");
        Assert.DoesNotContain(List.slotDict.Keys, chosen.Contains);

        await game.Tap("Lists/Top/Back");
        await game.Until(static () => Scenes.FindObject("Accessories/GridManager") is not null);
    });

    /// <summary>
    /// The unit's page is hidden while the strengthening screen is open. The second time, the response of the server is lost, but the result is there after the
    /// next login.
    /// </summary>
    [Fact]
    public void EquippedAccessoryIsStrengthenedFromUnitPage() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        Assert.NotNull(await User.WorkshopNetwork.NewSeiko(1, TenDrawsWithTickets));
        var worn = Accessories.AccessoryDict.Keys.First();
        await game.Tap("Buttons/Armory");
        await game.Tap("Units/GridManager/Viewport/Content/CharacterSlot(Clone)");
        await game.Until(static () => CharacterToolUIControl.GetInstance()?.m_sbInfo is not null);
        var page = CharacterToolUIControl.GetInstance()!;
        Assert.True(await Accessories.AccessoryEquip(page.m_sbInfo!.sabrel!.ID, worn, 0));
        // The accessory was equipped without the page's involvement, so the page has to be
        // refreshed before its slot can be tapped.
        page.Refresh();
        await Open();
        await game.Tap("Lists/Top/Back");
        // Going back must show the page again, which Open has found hidden.
        await game.Until(() => page.m_characterToolUIView.activeInHierarchy);

        await Open();
        await game.Tap("Tools/Auto");
        var chosen = List.slotDict.Values.Where(static card => card.IsSelected).Select(static card => card.ID).ToArray();
        await game.Tap("Target/Strengthen");
        // This client uses the same device ID and so acts for the same player. The server carries
        // out the strengthening without the game learning of it.
        using (var device = new ServerClient(new Uri(User.NetworkConfig.ServerURL), NetworkManager.DeviceID))
            await device.Ask<AccessoryStrengthenRes>("accessory/accessorystrengthen", new AccessoryStrengthenReq { ID = worn, IDs = chosen });
        // With no time to wait for an answer, the game's own request fails as if the connection
        // were lost.
        User.NetworkManager.ResponseTimeout = 0;
        await game.Tap(Confirm);
        await game.Tap(Yes);
        // The game falls back to the login screen. Logging in loads the accessories anew,
        // including what the other client has changed.
        await game.Until(static () => GameManager.GetInstance() is { m_nowScene: "LoginScene", m_hasInit: true });
        await game.Tap("m_loginButton");
        await game.Until(static () => MainManager.GetInstance()?.IsInitDone == true);
        Assert.True(Accessories.AccessoryDict[worn].Exp > 0);
        Assert.DoesNotContain(Accessories.AccessoryDict.Keys, chosen.Contains);

        async Task Open()
        {
            await game.Tap("Page/Accessories/Slot0");
            await game.Tap("accessoryInfoBoxUI/Box/Uses/Strengthen");
            await game.Until(static () => Scenes.FindObject("Target/Strengthen") is not null);
            Assert.False(page.m_characterToolUIView.activeInHierarchy);
        }
    });
}
