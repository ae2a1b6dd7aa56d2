/*
 * Offers named walks to a slide page, a narrator page, a tip and the main screen with locked
 * functions. The page walks share AtHome, which enters the game, opens the page and waits for it;
 * the locked walk resets the player's progress and changes scenes instead.
 */
using Engine;
using Kelto;
using static Kelto.TutorialPresetType;

namespace Launcher;

sealed class LessonWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["lesson"] = async visitor =>
        {
            await AtHome(visitor, Battle_Basic1);
            await visitor.Tap("Slides/Window/Pages/ButtonGoRight");
        },
        ["lesson-talk"] = visitor => AtHome(visitor, TutorialPresetType.MainScene),
        ["lesson-tip"] = visitor => AtHome(visitor, Spa1_Tip),
        ["lesson-locked"] = async visitor =>
        {
            await InGame(visitor);
            UserNetwork.GetInstance()!.Player.TutorialStatus = 0;
            // Must run before the scene changes, so that blockers added afterwards go into the
            // emptied dictionary.
            TutorialControlManager.Instance!.AccessControl.Init();
            ButtonFunctionTools.OpenSpaScene();
            await MainThread.Until(static () => Scenes.Find<Kelto.SpaScene.SpaUI>() is not null);
            await visitor.Settle();
            ButtonFunctionTools.BackToMain();
            await visitor.Settle();
            await visitor.Settle();
        },
    };

    static async Task AtHome(Visitor visitor, TutorialPresetType page)
    {
        await InGame(visitor);
        TutorialControlManager.Instance!.ShowManager.OpenTutorialImageShow(page);
        await visitor.Settle();
        // Opening a page returns before its fades end, so allow extra time.
        await MainThread.Delay(4);
    }
}
