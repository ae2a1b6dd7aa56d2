/*
 * Drives the attack preview through simulated input: one script sets up an enemy, a landing
 * position and a block, the other repeats this setup and then starts the attack.
 */
using System.Numerics;
using Kelto;
using RTE.CharacterEditor;

namespace Launcher;

sealed class PreviewActionScripts : UiScripts
{
    const string Modes = "PreviewTopUI/Button";

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["tool-actions"] = async visitor =>
        {
            await visitor.Open("ActionPreviewer");
            await visitor.Tap("List/Viewport/Content/CharacterFileButton(Clone)/Toggle", "Sheet/Yes");
            await visitor.Tap(Modes + "2");
            await Tap(visitor, new Vector3(2.5f, 0, -0.6f));
            await visitor.Tap(Modes + "3");
            // Aims 0.7 above the enemy's base to pick it as target; the next tap can set the
            // landing position only once a target exists.
            await Tap(visitor, new Vector3(2.5f, 0.7f, -0.6f));
            await Tap(visitor, new Vector3(-2.4f, 0, -3));
            await visitor.Tap(Modes + "1");
            await Tap(visitor, new Vector3(-0.8f, 0, 0.3f));
        },
        ["tool-actions-blow"] = async visitor =>
        {
            await ReadAll()["tool-actions"](visitor);
            await visitor.Tap(Modes + "3");
            // The list stays empty until a landing position is chosen, so the setup must run
            // first. Index 2 is the third animation.
            Scenes.FindObject("MotionActionList/Viewport/Content")!.GetAllBelow<Toggle>().ElementAt(2).IsOn = true;
            await InputFeed.Tap(Modes + "4");
            await MainThread.Delay(1.1);
        },
    };

    static Task Tap(Visitor visitor, Vector3 place)
    {
        var pixel = Camera.Main!.WorldToScreen(place);
        return visitor.Tap(new Vector2(pixel.X, pixel.Y));
    }
}
