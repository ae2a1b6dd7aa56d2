/*
 * Brings the character editor into fixed states by operating its controls. Open picks a character
 * in the selection dialog, confirms it and taps further controls in the given order; Play then
 * selects a motion, and Add puts keys on the tracks of that motion. Play has to come before Add,
 * because the keys belong to the motion that is played.
 */
using RTE.CharacterEditor;

namespace Launcher;

sealed class CharacterEditorScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["tool-choose"] = async visitor =>
        {
            await visitor.Open("CharacterEditor");
            await MainThread.Until(static () => Scenes.Find<SelectMenuUI>() is not null);
            await visitor.WaitUntilLoaded();
        },
        ["tool-characters"] = visitor => Open(visitor, "Pages/Base", "View/Room"),
        ["tool-keys"] = async visitor =>
        {
            await Open(visitor);
            await Play(visitor, "CloseAtk01_02");
            Scenes.Find<EditCompleteMenuUI>()!.fxMainTypeDropdown.Value = (int)BattleFXMainType.NormalAttack;
            await Add(visitor, "Face", 0.08f);
            await Add(visitor, "Sound", 0.05f, "swing");
            await Add(visitor, "General", 0.06f, "LandDust");
            await Add(visitor, "攻擊", 0.17f, "Parry");
        },
        ["tool-keys-home"] = async visitor =>
        {
            await Open(visitor, "Modes/Dorm");
            await Play(visitor, "SitTea");
        },
        ["tool-dorm-motions"] = visitor => Open(visitor, "Modes/Dorm", "Pages/Base", "Combine/PlayAll"),
    };

    static Task Open(Visitor visitor, params string[] tapped)
        => InScene(visitor, "CharacterEditor", ["List/Viewport/Content/CharacterFileButton(Clone)/Toggle", "Sheet/Yes", .. tapped]);

    static async Task Play(Visitor visitor, string motion)
    {
        // The filter comes first, so that the row tapped below is a match and not just the start
        // of the full list.
        Scenes.Find<MotionList>()!.search.Value = motion;
        await visitor.WaitUntilLoaded();
        await visitor.Tap("Motions/List/Viewport/Content/ToolRow(Clone)");
    }

    static async Task Add(Visitor visitor, string lane, float time, string file = "")
    {
        // Playback is stopped together with setting the time, so that the time does not run on
        // before Add is tapped.
        var player = Scenes.Find<MotionPlayer>()!;
        (player.IsPlaying, player.Time) = (false, time);
        await visitor.Tap($"Tracks/{lane}/Add");
        if (file == "") return;
        // This relies on the new key being the selected row; First throws if no row is on.
        Scenes.Find<EditCompleteMenuUI>()!.GetAllBelow<KeyRow>().First(static row => row.toggle.IsOn).open.Click();
        await visitor.WaitUntilLoaded();
        var chooser = Scenes.Find<Kelto.Editors.ToolChooser>()!;
        chooser.search.Value = file;
        await visitor.WaitUntilLoaded();
        // Index 1 is the second entry of the filtered list, so the search must leave at least two.
        chooser.list.Cells[1].Get<Kelto.Editors.ToolFileRow>()!.toggle.IsOn = true;
        await visitor.Tap("Sheet/Yes");
    }
}
