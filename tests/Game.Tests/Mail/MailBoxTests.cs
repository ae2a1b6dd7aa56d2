/*
 * Follows letters through the mailbox: arrival, reading, expiry, claiming and deletion. The test
 * starts its own server with an extra operation, "test/write", which calls AddMails to put a
 * hundred letters into the account. A few of them are special, and the test finds these by their
 * titles. The server clock belongs to the test, so a letter can expire without waiting.
 */
using Kelto.MainScene;
using Server;

namespace Kelto.Tests;

public class MailBoxTests
{
    const string MailList = "Rack/Letters/Viewport/Content/";

    /// <summary>
    /// Start of the server clock and base for the arrival times, so all the letters arrive within
    /// the first 100 seconds after it.
    /// </summary>
    static readonly DateTime noon = new(2030, 5, 14, 12, 0, 0);

    static MailBoxNetwork Mails => User.MailBoxNetwork;

    [Fact]
    public void MailsAreClaimedExceptRewardsWithoutFreeSlots()
    {
        var (folder, clock) = (Directory.CreateTempSubdirectory("letters"), new ServerClock(noon));
        GameClient.Play(async game =>
        {
            await using var server = await GameServer.Start(Operations.All.Add("test/write", AddMails), folder.FullName, Content.FindShippedFolder(), clock);
            NetworkConfig.Connect(server.Address, server.ContentAddress);
            await MainScreen.Enter(game);
            await game.Until(() => Mails.MailsDict.Count == 2);
            // Claims the two letters of a new player first. The red dot must be gone before the
            // new letters can prove that they bring it back.
            await Mails.ReceiveAllMailSpoil([.. Mails.MailsDict.Keys]);
            Assert.Null(Scenes.FindObject("Buttons/Mail/redDot"));
            // Every response of the server contains new mails, even the response to a request for quests.
            await User.NetworkManager.SendRequest<object>(User.NetworkConfig.ServerURL + "test/write", null);
            await User.QuestNetwork.RefreshQuestList();
            Assert.NotNull(Scenes.FindObject("Buttons/Mail/redDot"));

            await game.Tap("Buttons/Mail");
            await game.Tap(MailList + "MailRow(Clone)/Letter");
            await game.Until(() => game.Text("Sheet/Title") == "長信");
            var letter = Scenes.Find<MailBoxUI_Detail>()!;
            Assert.True(letter.m_mailContent.Rect.Height >= letter.m_mailContent.GetPreferredHeight(letter.m_mailContent.Rect.Width), "A long letter must be readable to its end.");
            // The account now has 102 letters, but only the rows near the visible part may exist
            // as objects.
            Assert.InRange(Scenes.FindAll<MailUI>().Count, 6, 20);

            // Letter 9090 has no rewards, so reading completes it and puts it at the head of the
            // read list.
            await Mails.ReadMail(9090);
            Assert.Equal(9090, Mails.ReadMailList[0].ID);

            Scenes.FindAll<MailUI>().Single(static letter => letter.titleText.Value == "急信").mainBtn.Click();
            await game.Until(() => game.Text("Sheet/Title") == "急信" && Mails.MailsDict[9097].IsRead);
            // The letter is valid for one day, so two days later the claim must fail and close the
            // opened letter.
            clock.Now += TimeSpan.FromDays(2);
            await game.Tap("Letter/Receive");
            await game.Until(() => game.Text("dialogUI_mini/Box/contentText") == "信件已超過時限" && game.Text("Sheet/Title") is null);
            await game.Tap("dialogUI_mini/Box/button");

            await game.Tap("Rack/ReceiveAll");
            await game.Until(() => Scenes.Find<SpoilUI>() is { activeInHierarchy: true });
            await MainScreen.Leave(game, "Rewards/Screen");
            await game.Tap("DrawResults(Clone)/Close");
            await game.Until(() => game.Text("dialogUI/Box/contentText") == Tools.GetSystemText(SystemText.CannotReceive_AccessorySlotNotEnough));
            await game.Tap("dialogUI/Box/Buttons/button1");
            Assert.Equal(10, User.Player.ExtraAccessorySlots);
            // Two letters remain. One holds 9999 accessories, the other an accessory and 99,999
            // items beside its coins.
            Assert.Equal(["沒有位子的信", "太多的信"], Mails.NonCompletedReadMailList.Select(mail => mail.MailTitle));

            var coins = User.Player.Coin;
            Scenes.FindAll<MailUI>().Single(static letter => letter.titleText.Value == "太多的信").mainBtn.Click();
            await game.Until(() => game.Text("Sheet/Title") == "太多的信");
            await game.Tap("Letter/Receive");
            await game.Until(() => Scenes.Find<SpoilUI>() is { activeInHierarchy: true });
            await MainScreen.Leave(game, "Rewards/Screen");
            await game.Until(() => game.Text("dialogUI/Box/contentText") == Tools.GetSystemText(SystemText.FullCantReceive));
            await game.Tap("dialogUI/Box/Buttons/button1");
            // Claimed alone, the letter gives its 10 coins but keeps the rewards that do not fit.
            // It therefore still counts as incomplete.
            Assert.Equal((coins + 10, 2), (User.Player.Coin, Mails.NonCompletedReadMailList.Count));

            await game.Tap("Tabs/Read");
            await game.Tap("Rack/DeleteAll");
            // Deleting removes only completed letters, so the two incomplete ones are left.
            await game.Until(() => Mails.MailsDict.Count == 2 && game.Text("Rack/Nothing") is not null);
        });
        // The server is disposed at the end of the function above, so the folder is no longer in
        // use here.
        folder.Delete(recursive: true);
    }

    /// <summary>
    /// Runs on the server and changes the account directly. Letter i has the ID 9000 + i and
    /// arrives i seconds after noon, so letter 100 is the newest. Most letters hold 10 coins.
    /// </summary>
    static object? AddMails(Server.Account own)
    {
        for (var i = 1; i <= 100; i++)
            own.Mails.Add(9000 + i, new Mail
            {
                ID = 9000 + i, ReceiveTime = noon.AddSeconds(i), MailTitle = i switch { 100 => "長信", 99 => "沒有位子的信", 97 => "急信", 95 => "太多的信", _ => "短信" },
                IsTimeLimited = i == 97, RevokeTimeSpan = TimeSpan.FromDays(1),
                MailDetail = i == 100 ? string.Concat(Enumerable.Repeat("一路平安。", 1000)) : "平安。",
                SpoilList = [i switch { 99 => new Spoil(SpoilType.Accessory, 1, 9999), 98 => new Spoil(SpoilType.Sabrel, 1, 1),
                    96 => new Spoil(SpoilType.System, 2, 1), _ => new Spoil(SpoilType.Currency, (int)Currency.Coin, 10) }],
                SpoilStatusList = [false],
            });
        (own.Mails[9090].SpoilList, own.Mails[9090].SpoilStatusList) = ([], []);
        own.Mails[9095].SpoilList.AddRange([new Spoil(SpoilType.Accessory, 1, 1), new Spoil(SpoilType.Item, 1002, 99_999)]);
        // Each reward needs its own status. Letter 9095 has one from the loop and gets two more,
        // which makes three of each.
        own.Mails[9095].SpoilStatusList.AddRange([false, false]);
        return null;
    }
}
