/*
 * Names scripts that drive the unit pages by tapping objects, given by their paths, in order. Each
 * one enters the game at the armory through InGame. The simple ones stop at a page or dialog;
 * AfterReform carries out a reform, dismisses its result and taps on from there. PlayGrowth and
 * Fuse end in SaveFrames, which records the growth animation as numbered pictures. The order of
 * taps matters, since a later path exists only once the earlier taps have opened its page.
 */
using Kelto;
using Kelto.MainScene;

namespace Launcher;

sealed class UnitScripts : UiScripts
{
    const string Card = "Units/GridManager/Viewport/Content/CharacterSlot(Clone)", Yes = "UnitPage/Page/Window/Box/Buttons/Yes", ResultOK = "UnitPage/Page/Result/Box/OK";

    /// <summary>ID of a gift package from which the player can select a stone for soul fusion.</summary>
    const int StonePackage = 9008;

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["unit"] = visitor => InGame(visitor, "Armory", Card),
        ["unit-words"] = visitor => InGame(visitor, "Armory", Card, "Pages/Info/SkillWords"),
        ["unit-turning"] = visitor => InGame(visitor, "Armory", Card, "UnitPage/Page/Turn"),
        ["unit-level"] = visitor => InGame(visitor, "Armory", Card, "Bookmarks/強化", "Item1/More", "Item1/More", "Item1/More"),
        ["unit-skills"] = visitor => InGame(visitor, "Armory", Card, "Bookmarks/技能"),
        ["unit-reform"] = visitor => InGame(visitor, "Armory", Card, "Bookmarks/改造"),
        ["unit-reform-choice"] = visitor => InGame(visitor, "Armory", Card, "Bookmarks/改造", "Step1/Tally"),
        ["unit-fusion"] = visitor => InGame(visitor, "Armory", Card, "Bookmarks/融魂"),
        ["unit-fusion-stones"] = visitor => InGame(visitor, "Armory", Card, "Bookmarks/融魂", "Slot0/Tap"),
        ["unit-bio"] = visitor => InGame(visitor, "Armory", Card, "Bookmarks/經歷"),
        ["unit-full"] = visitor => InGame(visitor, "Armory", Card, "UnitPage/Page/Swipe"),
        ["unit-reform-change"] = visitor => AfterReform(visitor, "Step1/Tally"),
        ["unit-reform-back"] = visitor => AfterReform(visitor, "Reform/Reset"),
        ["unit-reform-lost"] = async visitor =>
        {
            // The reset button asks for confirmation; the tap on Yes gives it.
            await AfterReform(visitor, "Reform/Reset");
            await visitor.Tap(Yes);
        },
        ["ceremony-level"] = visitor => PlayGrowth(visitor, "level", "Bookmarks/強化", "Item2/More", "Item2/More", "Item1/More", "Level/Confirm"),
        ["ceremony-skill"] = visitor => PlayGrowth(visitor, "skill", "Bookmarks/技能", "Skill/Confirm", Yes),
        ["ceremony-reform"] = async visitor =>
        {
            await PlayGrowth(visitor, "reform", "Bookmarks/改造", "Step1/Tally", "Choice/Cost/Confirm", Yes);
            // SaveFrames stops at the clip's return marker, so loading may still be going on then.
            await visitor.WaitUntilLoaded();
        },
        ["unit-fusion-friend"] = async visitor =>
        {
            await Fuse(visitor);
            await visitor.Tap(ResultOK);
        },
        ["ceremony-fusion"] = Fuse,
        ["skins"] = visitor => InGame(visitor, "Armory", Card, "UnitPage/Page/Wardrobe"),
    };

    static async Task AfterReform(Visitor visitor, string next)
    {
        await InGame(visitor, "Armory", Card, "Bookmarks/改造", "Step1/Tally", "Choice/Cost/Confirm", Yes);
        // The result's OK button is tapped only after the ceremony is gone.
        await MainThread.Until(static () => Scenes.Find<GrowthCeremony>() is null);
        await visitor.Tap(ResultOK);
        await visitor.Tap(next);
    }

    static async Task Fuse(Visitor visitor)
    {
        // Stops at the armory without tapping a card, because the package has to be opened first
        // to provide a stone for the picker. The card is therefore the first tap given to
        // SaveFrames.
        await InGame(visitor, "Armory");
        await User.ItemNetwork.OpenGiftPackage(StonePackage, 1, order: 23);
        await SaveFrames(visitor, "fusion", Card, "Bookmarks/融魂", "Slot0/Tap", "Rarities/★★★★", "Stones/View/Content/Stone(Clone)", "Picker/Window/OK", Yes);
        await visitor.WaitUntilLoaded();
    }

    static async Task PlayGrowth(Visitor visitor, string what, params string[] taps)
    {
        await InGame(visitor, "Armory", Card);
        await SaveFrames(visitor, what, taps);
    }

    /// <summary>Taps the buttons that start a growth animation. Saves every third frame as a picture until the page of the unit returns.</summary>
    static async Task SaveFrames(Visitor visitor, string what, params string[] taps)
    {
        // All taps but the last only lead to the button that starts the animation. With a single
        // tap this part is empty.
        await visitor.Tap(taps[..^1]);
        await InputFeed.Tap(taps[^1], timeout: 5);
        // The ceremony must exist before its clip can be read for the end time.
        await MainThread.Until(static () => Scenes.Find<GrowthCeremony>() is not null);
        // The marker's time counts from the start of the clip, so it is added to the current time:
        // found at 40 s with the marker at 6 s, recording ends at 46 s. A clip without a "return"
        // marker throws here.
        var end = Clock.Time + Scenes.Find<GrowthCeremony>()!.clip.GetMarkerTime("return")!.Value;
        var folder = $"artifacts/screens/ceremony-{what}";
        Directory.CreateDirectory(folder);
        // Counts passes of the loop, one per frame, and not pictures: the files are 000.png,
        // 003.png, 006.png and so on, with gaps of three.
        for (var frame = 0; Clock.Time < end; frame++)
        {
            if (frame % 3 == 0) visitor.SavePicture($"{folder}/{frame:000}.png");
            await MainThread.NextFrame();
        }
    }
}
