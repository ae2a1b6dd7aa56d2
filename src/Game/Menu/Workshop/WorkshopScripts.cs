/*
 * Defines scripts that bring a visitor to the workshop's draws, exchange screens, draw animation
 * and result lists. All of them go through Enter, which prepares the account and opens the
 * workshop on a chosen draw. Spend, Forge and the two Show overloads then put their own data
 * directly into the workshop's controls or result screens, so no script has to pay for a draw
 * first.
 */
using Engine;
using Kelto;
using Kelto.MainScene;
using Kelto.Networking;

namespace Launcher;

sealed class WorkshopScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["workshop"] = visitor => Enter(visitor, eGachaType.eSeiko, 1),
        ["draw"] = visitor => Enter(visitor, eGachaType.eForging, 2),
        ["draw-road"] = visitor => Enter(visitor, eGachaType.eForging, 1),
        ["draw-confirm"] = visitor => Enter(visitor, eGachaType.eForging, 2, "Ways/Ten"),
        ["draw-rates"] = visitor => Enter(visitor, eGachaType.eForging, 2, "ProportitionInfoButton"),
        ["exchange"] = visitor => Spend(visitor, eGachaType.eForging, 214),
        ["exchange-accessories"] = visitor => Spend(visitor, eGachaType.eSeiko, 96),
        ["draw-strip"] = visitor => Forge(visitor, 4, 2, 5, 8, 3, 2, 7, 4, 3, 5),
        ["draw-strip-one"] = visitor => Forge(visitor, 10),
        ["draw-result"] = visitor => Show(visitor, (4, 0), (2, 1), (5, 0), (8, 0), (3, 2), (2, 2), (10, 0), (4, 1), (3, 11), (5, 4)),
        ["draw-result-one"] = visitor => Show(visitor, (10, 0)),
        ["draw-result-again"] = visitor => Show(visitor, (5, 2)),
        ["craft-result"] = visitor => Show(visitor, 9, 22, 1, 14, 17, 19, 2, 13, 5, 10),
        ["craft-result-one"] = visitor => Show(visitor, 16),
    };

    static WorkshopUIControl Workshop => WorkshopUIControl.GetInstance()!;

    /// <summary>
    /// Opens the workshop on the given draw, then taps the given paths; without paths it stops at
    /// the draw itself.
    /// </summary>
    static async Task Enter(Visitor visitor, eGachaType family, int draw, params string[] tapped)
    {
        // The balance and tickets are set before the workshop opens, so that its screens already
        // find these amounts.
        await InGame(visitor);
        (User.Player.Crystal, User.Player.Crystal_Paid) = (1280, 2220);
        foreach (var ticket in User.ItemNetwork.ItemDict.Values.Where(static item => item.PresetID is 1301 or 1302)) ticket.Quantity = 3;
        ButtonFunctionTools.OpenWorkshopUI(new ForgingEventArgs(draw, family));
        // OpenWorkshopUI returns nothing to await. nowShowUI is set only after the workshop data
        // has arrived and the draw screen has been shown, so it marks the end of opening.
        await MainThread.Until(static () => WorkshopUIControl.GetInstance()?.nowShowUI is not null);
        await visitor.WaitUntilLoaded();
        await visitor.Tap(tapped);
    }

    static async Task Spend(Visitor visitor, eGachaType family, int points)
    {
        // Uses the same draw numbers as the draw and workshop scripts: 2 for eForging, otherwise
        // 1.
        await Enter(visitor, family, family == eGachaType.eForging ? 2 : 1);
        Workshop.m_forgingUIControl.currentForgingGaechData!.gachaPoint = points;
        Workshop.m_forgingUIControl.ShowExchangeUI();
        await visitor.WaitUntilLoaded();
    }

    /// <summary>Plays the animation that follows a workshop draw, and saves every third frame as a picture.</summary>
    static async Task Forge(Visitor visitor, params int[] units)
    {
        await Enter(visitor, eGachaType.eForging, 2);
        var isOver = false;
        // The callback ends the loop below, so pictures are taken until the animation reports that
        // it is over.
        Workshop.m_isForgingUIControl.OpenGetShowUI(units, () => isOver = true);
        await visitor.WaitUntilLoaded();
        // The number of units keeps the runs apart: ten units go to draw-strip-10, one unit to
        // draw-strip-1.
        var folder = $"artifacts/screens/draw-strip-{units.Length}";
        Directory.CreateDirectory(folder);
        visitor.SavePicture($"{folder}/open.png");
        await InputFeed.Tap("ScreenButton");
        for (var frame = 0; !isOver; frame++)
        {
            // Names carry the frame number, not a running count: 000, 003, 006.
            if (frame % 3 == 0) visitor.SavePicture($"{folder}/{frame:000}.png");
            await MainThread.NextFrame();
        }
        await visitor.WaitUntilLoaded();
    }

    /// <summary>
    /// Shows the result list for drawn units without playing the animation. Pairs select this
    /// overload, plain numbers the one for accessories.
    /// </summary>
    static async Task Show(Visitor visitor, params (int Unit, int Status)[] results)
    {
        await Enter(visitor, eGachaType.eForging, 2);
        await Scenes.Find<GachaResultUI>(withInactive: true)!.SetInfo([.. results.Select(static result => new ForgingResult { SBID = result.Unit, Status = result.Status })], null);
        await MainThread.Delay(1.5);
        await visitor.WaitUntilLoaded();
    }

    /// <summary>
    /// Shows the result list for accessories, given by preset ID; their other fields keep their
    /// defaults.
    /// </summary>
    static async Task Show(Visitor visitor, params int[] accessories)
    {
        await Enter(visitor, eGachaType.eSeiko, 1);
        await Scenes.Find<SeikoResultUI>(withInactive: true)!.SetInfo([.. accessories.Select(static preset => new Accessory { PresetID = preset })], null);
        await visitor.WaitUntilLoaded();
    }
}
