/*
 * Maps script names to actions that bring the game to a particular lesson screen. Every script
 * enters the game through InGame first, directly or through a helper. It then opens a tutorial
 * page, replays the tutorial from a step, or resets the locks, and goes on with taps on object
 * paths. Waits separate these steps, because a tap needs its target to be on the screen.
 */
using Engine;
using Kelto;
using static Kelto.TutorialPresetType;

namespace Launcher;

sealed class LessonScripts : UiScripts
{
    /// <summary>
    /// Each read builds a new dictionary, so a change to a returned one is lost.
    /// </summary>
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["lesson"] = async visitor =>
        {
            await OpenPageOnMainScreen(visitor, Battle_Basic1);
            await visitor.Tap("Slides/Window/Pages/ButtonGoRight");
        },
        ["lesson-talk"] = visitor => OpenPageOnMainScreen(visitor, TutorialPresetType.MainScene),
        ["lesson-tip"] = visitor => OpenPageOnMainScreen(visitor, Spa1_Tip),
        ["lesson-road"] = async visitor =>
        {
            // A tip ends its sequence and lifts the tap block, so the map button can be used while
            // the tip stays visible.
            await OpenPageOnMainScreen(visitor, Spa1_Tip);
            await visitor.Tap("FunctionButtons/Buttons/Map", "RegionButton(Clone)/Scroll/Tap");
            await visitor.WaitUntilLoaded();
        },
        ["lesson-spa"] = InSpa,
        ["lesson-battle"] = InBattle,
        ["lesson-battle-info"] = async visitor =>
        {
            await InBattle(visitor);
            await visitor.Tap("NowCharacter/Portrait/Info");
        },
        ["lesson-ultimate"] = async visitor =>
        {
            await InBattle(visitor);
            // Auto battle plays the fight until the tutorial reaches Stage1_1_Round2. The second
            // toggle must follow that wait, or the battle would play on by itself.
            BattleManager.GetInstance()!.ToggleAutoBattle();
            await MainThread.Until(static () => TutorialControlManager.Instance!.JustStartedControl.m_Progress == TutorialProgress.Stage1_1_Round2);
            BattleManager.GetInstance()!.ToggleAutoBattle();
            await visitor.WaitUntilLoaded();
            await SkipNarrator(visitor);
        },
        ["lesson-locked"] = async visitor =>
        {
            await InGame(visitor);
            User.Player.TutorialStatus = 0;
            // Init forgets the recorded blockers and returns to the default mode. InitBlocker
            // checks access only when it is called, so the trip to the spa and back comes after
            // this reset, to let the main screen set up its buttons again.
            TutorialControlManager.Instance!.AccessControl.Init();
            ButtonFunctionTools.OpenSpaScene();
            await MainThread.Until(static () => Scenes.Find<Kelto.SpaScene.SpaUI>() is not null);
            await visitor.WaitUntilLoaded();
            ButtonFunctionTools.BackToMain();
            await visitor.WaitUntilLoaded();
            await User.IllustrationNetwork.SendPlayTalkDone(101, 101);
            await visitor.Tap("FunctionButtons/Buttons/Map");
            await Kelto.MainScene.MapUIControl.GetInstance()!.OnMapButtonClick(1, StagePreset.Instance.DictID[102]);
            await visitor.WaitUntilLoaded();
        },
    };

    /// <summary>Starts the first battle of the tutorial and closes its introduction slides.</summary>
    static async Task InBattle(Visitor visitor)
    {
        await InGame(visitor);
        await User.IllustrationNetwork.SendPlayTalkDone(101, 101);
        TutorialTools.Replay(TutorialProgress.AddToTeam_Sb1);
        // Replay gives no task to await, so poll until the slides exist before waiting for loading
        // and tapping.
        await MainThread.Until(static () => Scenes.FindObject("Slides") is not null);
        await visitor.WaitUntilLoaded();
        await visitor.Tap("Slides/Window/Pages/ButtonGoRight", "Slides/Window/Close");
    }

    /// <summary>Opens the spa in the tutorial, at the selection of the companions that rest.</summary>
    static async Task InSpa(Visitor visitor)
    {
        await InGame(visitor);
        TutorialTools.Replay(TutorialProgress.Talk4_GoToSpaImmediate);
        await visitor.WaitUntilLoaded();
        TutorialControlManager.Instance!.ActionControl.OnFatigue(static () => { });
        await visitor.WaitUntilLoaded();
        // Narrator pages block the rest of the screen, so they must end before the card is tapped.
        // The tap leads to more narration, which the second call skips.
        await SkipNarrator(visitor);
        await visitor.Tap("FirstPage/Row/1/Card/Face");
        await SkipNarrator(visitor);
    }

    /// <summary>Taps until the tutorial narrator has finished and the tip is displayed.</summary>
    static async Task SkipNarrator(Visitor visitor)
    {
        while (Scenes.FindObject("Talk") is not null || Scenes.FindObject("Tip") is null) await visitor.Tap(System.Numerics.Vector2.One);
    }

    /// <summary>
    /// OpenTutorialImageShow does not wait for its pages, and a slide page may need a download
    /// first. The waits here give the page time to appear.
    /// </summary>
    static async Task OpenPageOnMainScreen(Visitor visitor, TutorialPresetType page)
    {
        await InGame(visitor);
        TutorialControlManager.Instance!.ShowManager.OpenTutorialImageShow(page);
        await visitor.WaitUntilLoaded();
        // Four seconds outlast the 0.3 second shade and the 0.5 second page fade.
        await MainThread.Delay(4);
    }
}
