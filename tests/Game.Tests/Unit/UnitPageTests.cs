/*
 * Plays through the unit page as a player would: upgrades, skills, reforms, accessories, the
 * wardrobe and switching between units. Every test starts a game client, and Open leads from the
 * main screen through the armory to the page of the first unit card. From there, tests tap objects
 * by their path and wait for a condition, because server responses, loading and animations take
 * several frames. Some tests call the page's control or change the local data directly to reach a
 * state that taps can't produce quickly or precisely.
 */
using Kelto.MainScene;

namespace Kelto.Tests;

public sealed class UnitPageTests
{
    const string Cards = "Units/GridManager/Viewport/Content/", Accessories = "Accessories/GridManager/Viewport/Content/AccessorySlot(Clone)", Yes = "Page/Window/Box/Buttons/Yes";

    /// <summary>
    /// The unit is looked up again on every access, so the result changes after a switch or a
    /// refresh. Keep the ID or the needed value in a variable to compare units. It fails unless the
    /// page is open.
    /// </summary>
    static Sabrel Shown => CharacterToolUIControl.GetInstance()!.m_sbInfo!.sabrel!;

    /// <summary>
    /// This returns at once if the animation hasn't begun. Callers therefore first wait for a sign
    /// of its start or for the changed data.
    /// </summary>
    static Task WaitForGrowthAnimation(GameClient game) => game.Until(static () => Scenes.Find<GrowthCeremony>() is null);

    static Task Open(GameClient game) => Enter(game, Cards + "CharacterSlot(Clone)");

    static async Task Enter(GameClient game, string card)
    {
        await MainScreen.Enter(game);
        await game.Tap("Buttons/Armory");
        await game.Tap(card);
        // The page fills in its unit later than the tap, and Shown depends on it.
        await game.Until(static () => CharacterToolUIControl.GetInstance()?.m_sbInfo is not null);
    }

    [Fact]
    public void LevelSkillAndReformCanBeUpgraded() => GameClient.Play(async game =>
    {
        await Open(game);
        await game.Tap("Bookmarks/強化");
        await game.Tap("Item2/More");
        await game.Tap("Level/Confirm");
        await game.Until(static () => Shown.Level > 1);
        // The materials chosen for the upgrade are spent, so the selection must be back at zero.
        Assert.Equal("0", game.Text("Item2/Count"));
        await WaitForGrowthAnimation(game);

        await game.Tap("Bookmarks/技能");
        await game.Tap("Skill/Confirm");
        // The question must name the same cost as the page behind it.
        Assert.Equal(game.Text("Skill/Cost/Material(Clone)/Quantity"), game.Text("Page/Window/Box/Cost/Material(Clone)/Quantity"));
        await game.Tap(Yes);
        // Waiting for the animation to appear first makes sure that the next check happens during
        // it: the page keeps the old level until the animation is over.
        await game.Until(static () => Scenes.Find<GrowthCeremony>() is not null);
        var page = Scenes.Find<SkillStrengthenUI>()!;
        Assert.StartsWith("LV. 1 ", page.level.Value);
        await WaitForGrowthAnimation(game);
        Assert.StartsWith("LV. 2 ", page.level.Value);

        await game.Tap("Bookmarks/改造");
        await game.Tap("Step1/Tally");
        await game.Tap("Choice/Cost/Confirm");
        // The button only opens a question. Nothing is reformed until the player answers it.
        Assert.Equal(0, Shown.ReformState);
        await game.Tap(Yes);
        await game.Until(static () => Shown.ReformState == 1);
        await WaitForGrowthAnimation(game);
        // The displayed value counts up to the unit's new combat value.
        await game.Until(static () => Scenes.FindObject("Result/Box/Power/Now")?.Get<Text>()!.Value == $"{Tools.GetCombatValue(Shown)}");
        Assert.NotEqual(game.Text("Result/Box/Power/Before"), game.Text("Result/Box/Power/Now"));
        await game.Tap("Page/Result/Box/OK");
        // The name is read before the reset, because the question has to tell the player which
        // content will be lost.
        var content = ReformContentsPreset.Instance.Find(Shown.ReformContentArray[0])!.name;
        await game.Tap("Reform/Reset");
        Assert.Contains(content, game.Text("Page/Window/Box/Text"));
        await game.Tap(Yes);
        await game.Until(static () => Shown.ReformState == 0);
    });

    [Fact]
    public void ExpBarIsFullAtMaxLevel() => GameClient.Play(async game =>
    {
        await Open(game);
        // The level is raised only in the local data, which is enough for the display and needs no
        // materials.
        Shown.Level = Shown.MaxLevel;
        await game.Tap("Bookmarks/強化");
        await game.Until(() => game.Text("Level/Exp") == "最高等級");
        Assert.Equal((1, 1), (Shown.ExpRatio, new UnitGrowth(Shown).GetLevel(1).Filled));
    });

    /// <summary>
    /// The animation moves the unit's picture from the page to its own scene. If the player leaves during the animation, the picture must return to the page.
    /// </summary>
    [Fact]
    public void LeavingGrowthAnimationRestoresPicture() => GameClient.Play(async game =>
    {
        await Open(game);
        var picture = Scenes.FindObject("UnitPage/Page/Picture")!;
        // All three values matter: the sibling index decides what the picture covers, and the
        // local position means something only under the same parent.
        var (parent, place, position) = (picture.Parent, picture.Transform.SiblingIndex, picture.Transform.LocalPosition);
        await game.Tap("Bookmarks/強化");
        await game.Tap("Item2/More");
        await game.Tap("Level/Confirm");
        // The new parent shows that the animation has taken the picture. Leaving any earlier would
        // not test the return.
        await game.Until(() => picture.Parent != parent);
        // The checks follow without waiting, so the picture must be back by the time this call
        // returns.
        CharacterToolUIControl.GetInstance()!.ReturnEvent();
        Assert.Equal((parent, place, position), (picture.Parent, picture.Transform.SiblingIndex, picture.Transform.LocalPosition));
        Assert.Null(Scenes.Find<GrowthCeremony>());
    });

    [Fact]
    public void TapOnSkillExplainsItsTerms() => GameClient.Play(async game =>
    {
        await Open(game);
        // The test uses the first term in the table that occurs in the displayed description. It
        // needs a unit whose skill mentions at least one.
        var term = Array.Find(TermPreset.Instance.Datas, static row => Scenes.Find<CharacterInfoUI>()!.m_skillDescription.Value.Contains(row.word))!;
        await game.Tap("Pages/Info/SkillWords");
        await game.Until(() => game.Text("dialogUI/Box/contentText")?.Contains(term.meaning) == true);
    });

    [Fact]
    public void AccessoryMovesToOtherUnitOnlyAfterConfirmation() => GameClient.Play(async game =>
    {
        await Open(game);
        await game.Tap("Page/Accessories/Slot0/Plus");
        await game.Tap(Accessories);
        Assert.NotNull(Scenes.FindObject("Face/Selected"));
        await game.Tap("Equip");
        await game.Until(static () => Shown.AccessoryArray[0] != 0);
        // Both IDs are kept because Shown refers to the next unit after the switch.
        var (worn, first) = (Shown.AccessoryArray[0], Shown.ID);

        await game.Tap("Page/Next");
        await game.Until(() => Shown.ID != first);
        await game.Tap("Page/Accessories/Slot0/Plus");
        await game.Tap(Accessories);
        await game.Tap("Equip");
        await game.Until(static () => Scenes.FindObject("Exchange") is not null);
        // While the question is open, the accessory must still belong to the first unit. After the
        // answer, that unit's slot contains 0, which stands for empty.
        Assert.Equal(worn, User.SabrelNetwork.SabrelDict[first].AccessoryArray[0]);
        await game.Tap("Exchange/Box/Answers/Yes");
        await game.Until(() => Shown.AccessoryArray[0] == worn);
        Assert.Equal(0, User.SabrelNetwork.SabrelDict[first].AccessoryArray[0]);
        await game.Until(static () => Scenes.FindObject("Page/Accessories") is not null);
    });

    /// <summary>The player can open the shortcut menu above every window of the page.</summary>
    [Fact]
    public void WindowsCloseWhenUnitPageIsLeft() => GameClient.Play(async game =>
    {
        await Open(game);
        var worn = User.AccessoryNetwork.AccessoryDict.Keys.Last();
        // Another unit has to wear this accessory, otherwise Equip in the last row would not open
        // the exchange question.
        Assert.True(await User.AccessoryNetwork.AccessoryEquip(User.SabrelNetwork.SabrelDict.Keys.First(static id => id != Shown.ID), worn, 0));
        // Each row names a window and the taps that open it from a fresh unit page. The loop
        // leaves through the shortcut menu and enters the page again, so it both checks that the
        // window is gone and restores the starting point for the next row.
        foreach (var (window, taps) in new (string, string[])[]
        {
            ("Page/Choice", ["Bookmarks/改造", "Step1/Tally"]),
            ("Page/Picker", ["Bookmarks/融魂", "Slot0/Tap"]),
            ("Wardrobe/Page", ["UnitPage/Page/Wardrobe"]),
            ("Exchange", ["Page/Accessories/Slot0/Plus", Accessories, "Equip"]),
        })
        {
            foreach (var tap in taps) await game.Tap(tap);
            await game.Until(() => Scenes.FindObject(window) is not null);
            await game.Tap("Ways/Toggle");
            await game.Tap("Places/Row/Main");
            await game.Tap("Buttons/Armory");
            await game.Tap(Cards + "CharacterSlot(Clone)");
            await game.Until(static () => Scenes.FindObject("UnitPage/Page") is not null);
            Assert.Null(Scenes.FindObject(window));
        }
    });

    [Fact]
    public void NextUnitHasSamePicturePosition() => GameClient.Play(async game =>
    {
        await Open(game);
        var (first, picture) = (Shown.ID, Scenes.FindObject("UnitPage/Page/Picture")!.Rect);
        var place = picture.AnchoredPosition;
        await game.Tap("Page/Next");
        await game.Until(() => Shown.ID != first);
        // The comparison waits 30 frames after the switch, so that a picture which is still moving
        // or has drifted is noticed.
        await game.Frames(30);
        Assert.Equal(place, picture.AnchoredPosition);
    });

    [Fact]
    public void FastSwitchingShowsOnlyOneModel() => GameClient.Play(async game =>
    {
        await Open(game);
        await game.Tap("UnitPage/Page/Turn");
        // The calls follow each other without a frame in between, so several models may be loading
        // at once. The check waits until nothing loads any more, because a late model could
        // otherwise appear after it.
        for (var i = 0; i < 3; i++) CharacterToolUIControl.GetInstance()!.SwitchUnit(1);
        await game.Until(static () => Scenes.FindObject("UnitPage/Page/Solid/Figure/Picture") is not null && !Assets.IsLoading);
        Assert.Single(Scenes.FindAll<Animator>(), static animator => animator.Object.Parent?.Name == "Figure");
    });

    [Fact]
    public void EquippedSkinIsShownAfterWardrobeCloses() => GameClient.Play(async game =>
    {
        await Open(game);
        await game.Tap("UnitPage/Page/Wardrobe");
        var dress = SkinPreset.Instance.FindAll(Shown.PresetID)[0];
        // Close the wardrobe in the same frame, before a response of the server can replace the unit's data.
        User.SabrelNetwork.SabrelDict[Shown.ID].Skin[0] = dress.ID;
        Scenes.FindObject("Wardrobe/Page/Top/Back")!.Get<Button>()!.Clicked!();
        // The portrait is loaded in the background. Its name begins with the picture name of the
        // skin, which tells it apart from the previous one.
        await game.Until(() => Scenes.FindAll<SpineObj>().Exists(portrait => portrait.Name.StartsWith(dress.cg)));
    });

    [Fact]
    public void CollectionReturnsToUnitPage() => GameClient.Play(async game =>
    {
        await Open(game);
        // The ID is remembered because the page must come back with the same unit, not just with
        // any.
        var unit = Shown.ID;
        await game.Tap("UnitPage/Page/Stories");
        await game.Until(static () => IllustrationUIControl.GetInstance()?.IsVisible() == true);
        Scenes.Find<IllustrationUI>()!.m_returnButton.Clicked!();
        await game.Until(() => CharacterToolUIControl.GetInstance()?.m_sbInfo?.sabrel?.ID == unit);
    });
}
