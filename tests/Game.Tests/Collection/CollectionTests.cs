/*
 * Tests the collection with its companions, foes, furniture and stories, from the button on the
 * main screen to the report of a played story. Most tests enter the main screen, change the
 * client's data through Network and only then call Open, so that the pages are built from the
 * changed data. Cards, HasBadge and Skip read or drive the open page for them.
 */
using Kelto.MainScene;
using Kelto.Networking;

namespace Kelto.Tests;

public sealed class CollectionTests
{
    const string CollectionButton = "Buttons/Season/Collection", CountText = "Rate/Count/Numbers";

    static IllustrationNetwork Network => User.IllustrationNetwork;

    [Fact]
    public void MetCompanionOpensDetailsAndUnmetOneHasNoName() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        Network.Illustration.SabrelGetList = [1, 2, 3];
        await Open(game);
        var total = SabrelPreset.Instance.Length;
        // Integer division rounds the rate down: 3 of 7 companions would give 300 / 7 = 42%.
        Assert.Equal(($"3/{total}", $"{300 / total}%"), (game.Text(CountText), game.Text("Rate/Night/Percent")));
        // Companion 2 is the only one of those met who has this weapon type, so the names of all
        // others with it must stay hidden.
        var others = SabrelPreset.Instance.Datas.Where(static row => row.weaponType == nameof(WeaponType.Throw) && row.ID != 2).Select(static row => row.name);
        Assert.DoesNotContain(Cards, card => others.Contains(card.nameText.Value));

        await game.Tap("Companions/Kinds/Heavy");
        await game.Tap("石安兒/Card/Tap");
        await game.Until(static () => Scenes.Find<IllustrationCharacterInfoUI>() is { curSBPreset.ID: 3 });
        // The kind chosen before does not narrow the count, which still covers all companions.
        Assert.Equal($"3/{total}", game.Text(CountText));
    });

    [Fact]
    public void SortOrderIsKeptUntilCollectionCloses() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        // Every companion must be met, because unmet cards show no name and IsSinking finds the
        // rarity by name.
        Network.Illustration.SabrelGetList = [.. SabrelPreset.Instance.DictID.Keys];
        await Open(game);
        await game.Tap("Companions/Order/Rule");
        await game.Tap("Companions/Orders/Panel/Rules/2");
        await game.Tap("Companions/Order/Down");
        await game.Tap("Bookmarks/Furniture");
        await game.Tap("Bookmarks/Companions");
        // Rule and direction outlast a change to another bookmark and back; closing the collection
        // resets them.
        Assert.Equal(("稀有度", true), (game.Text("Companions/Order/Rule"), IsSinking(Cards)));

        await game.Tap("Top/Back");
        // The button of the collection can be tapped again only when the main scene is back and
        // the loading screen is gone.
        await game.Until(static () => GameManager.GetInstance()!.m_nowScene == "MainScene" && !LoadUI.HidesScreen);
        await Open(game);
        Assert.Equal("預設", game.Text("Companions/Order/Rule"));

        static bool IsSinking(List<IllustrationCharacterCardUI> cards)
        {
            var rarities = cards.ConvertAll(static card => SabrelPreset.Instance.Datas.First(row => row.name == card.nameText.Value).rarity);
            // Equal neighbours are allowed: 5, 4, 4, 3 is sinking, while 4, 5 is not. A single
            // card would prove nothing, so at least two are required.
            return rarities.Count > 1 && rarities.SequenceEqual(rarities.OrderDescending());
        }
    });

    /// <summary>Entries that exist at the first visit are not new, and neither are entries that the player has already seen.</summary>
    [Fact]
    public void NewEntryHasBadgeUntilSeen() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        Assert.False(NewCollectionEntries.HasAny());
        // These entries arrive after the first check, so they count as new. No companion is added,
        // which is why that bookmark has no badge.
        Network.UpdateIllustrationEnemy(1, 991);
        Network.UpdateIllustrationFurniture(41);
        await Open(game);
        Assert.Equal((true, true, false), (HasBadge("Bookmarks/Foes"), HasBadge("Bookmarks/Furniture"), HasBadge("Bookmarks/Companions")));
        await game.Tap("Bookmarks/Foes");
        Assert.True(Cards.Exists(static card => card.newGO.ActiveSelf));
        await game.Tap("Bookmarks/Furniture");
        await game.Tap("青禾小院/Card/Tap");
        // The foes were seen on their page and the furniture in its theme, so nothing new is left.
        Assert.False(NewCollectionEntries.HasAny());
    });

    [Fact]
    public void SideStoryHasBadgeUntilPlayed() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        // The variable and the dictionary hold the same object, so setting IsFinished on it below
        // also changes the collection's data.
        var story = Network.PlotDict[6003] = new Plot { PresetID = 6003, IsUnlock = true, StageCount = 99 };
        await Open(game);
        await game.Tap("Bookmarks/Stories");
        Assert.Equal((true, true, false), (HasBadge("Bookmarks/Stories"), HasBadge("Types/Side"), HasBadge("Types/Events")));
        story.IsFinished = true;
        await game.Tap("Types/Side");
        // The bookmark's badge sums up the types below it, so it disappears together with the last
        // one.
        Assert.Equal((false, false), (HasBadge("Bookmarks/Stories"), HasBadge("Types/Side")));
    });

    /// <summary>The collection opens again after the story. The button of the chapter plays all its unlocked stories one after the other.</summary>
    [Fact]
    public void StoryPlayedFromCollectionIsReportedToServer() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await Open(game);
        await game.Tap("Bookmarks/Stories");
        Assert.Equal($"1/{PlotPreset.Instance.GetPlotTypePresetList(PlotType.Main)!.Count}", game.Text(CountText));
        await game.Tap("竹溪古道/Book");
        Assert.False(Network.PlotDict[101].IsFinished);
        await game.Tap("霧裡的燈/Row");
        await Skip(game);
        // The story counts as finished only after it was played, and the Done mark appears when
        // the collection is open again.
        await game.Until(static () => Network.PlotDict[101].IsFinished);
        await game.Until(static () => Scenes.FindObject("霧裡的燈/Row/Done") is not null);
        await game.Tap("竹溪古道/Book/Play");
        // The chapter button can start several stories in a row; Skip goes on until no more talk
        // follows.
        await Skip(game);
        await game.Tap("小院子/Row");
        await game.Frames(5);
        // A tap on this row starts nothing. The frames before give a story the time to begin, so
        // that the check means something.
        Assert.False(TalkSingletonManager.Instance!.IsTalking);
    });

    /// <summary>If the player could leave now, the next part of the story would start above the main screen.</summary>
    [Fact]
    public void CollectionCannotBeLeftWhileStoryIsReported() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await Open(game);
        await game.Tap("Bookmarks/Stories");
        await game.Tap("竹溪古道/Book");
        // The story is played inside the callback, because its end sends the request whose
        // response is held back. The callback thus runs its check while the report is still
        // pending.
        await game.BeforeResponse("illustration/playtalkdone", async () =>
        {
            await game.Tap("霧裡的燈/Row");
            await Skip(game);
            var back = Scenes.FindObject("Top/Back")!.Rect.GetScreenCenter();
            // Asks what a tap on the back button would hit. Something else may cover it or nothing
            // may be hit, but it must not be a part of the collection.
            Assert.False(Hits.First(back)?.Transform.IsBelow(IllustrationUIControl.GetInstance()!.Transform) == true);
        });
        await game.Until(static () => Network.PlotDict[101].IsFinished && !LoadUI.IsNeeded);
    });

    [Fact]
    public void TappedFurnitureShowsItsDetails() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await Open(game);
        await game.Tap("Bookmarks/Furniture");
        await game.Tap("望燈驛/Card/Tap");
        // After two quick taps, the details of the second item appear.
        foreach (var piece in new[] { "驛站的床", "酒櫃" }) Scenes.FindObject(piece)!.Get<IllustrationFIconBtnUI>()!.mainButton.Clicked!();
        // The size belongs to the second item, so waiting for it also waits until its details have
        // replaced those of the first.
        await game.Until(() => game.Text("Info/Piece/Facts/Size/Value") == "2X1 格");
        Assert.Equal(("酒櫃", "望燈驛", "傢俱/大型擺設"), (game.Text("Info/Piece/Name"), game.Text("Info/Piece/Facts/Theme/Value"), game.Text("Info/Piece/Facts/Type/Value")));
        await game.Tap("Info/Close");
        Assert.Null(game.Text("Info/Piece/Name"));
        await game.Tap("Theme/Back");
        // This tap works only if the list of themes is really back.
        await game.Tap("竹溪水岸/Card/Tap");
    });

    /// <summary>
    /// Cards of other pages stay in the scene but are inactive, so they are left out. The sibling
    /// index gives the order on screen, which the test of the sort order relies on.
    /// </summary>
    static List<IllustrationCharacterCardUI> Cards => [.. Scenes.FindAll<IllustrationCharacterCardUI>().Where(static card => card.Object.ActiveInHierarchy)
        .OrderBy(static card => card.Transform.SiblingIndex)];

    /// <summary>
    /// Waits for the talk to start first; otherwise the loop would end at once and the story would
    /// begin afterwards.
    /// </summary>
    static async Task Skip(GameClient game)
    {
        await game.Until(static () => TalkSingletonManager.Instance!.IsTalking);
        while (TalkSingletonManager.Instance!.IsTalking)
        {
            TalkSingletonManager.Instance.StopPlot();
            await game.Frames(5);
        }
    }

    /// <summary>
    /// Needs the main screen. Returns when the view is active and no loading screen covers it, so
    /// the next tap reaches the page.
    /// </summary>
    static async Task Open(GameClient game)
    {
        await game.Tap(CollectionButton);
        await game.Until(static () => IllustrationUIControl.GetInstance() is { illustrationUIView.activeInHierarchy: true } && !LoadUI.HidesScreen);
    }

    /// <summary>
    /// A path that does not exist also gives false, so an expected false is only worth something if
    /// the path is right.
    /// </summary>
    static bool HasBadge(string path) => Scenes.FindObject(path + "/New") is not null;
}
