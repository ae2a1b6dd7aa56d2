/*
 * Walks through the four-step character editor. The tool- entries stop once the menu or a step is
 * displayed; the tmp- entries go on to change values there, then save, add a skin or go home. They
 * share Open, which returns only when a skin is loaded, because the page has no data to change
 * before that.
 */
using RTE.CharacterEditor;

namespace Launcher;

sealed class CharacterEditorManagerWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["tool-older-modes"] = visitor => visitor.Open("CharacterEditorManager"),
        ["tool-older-base"] = visitor => Open(visitor, 1),
        ["tool-older-characters"] = visitor => Open(visitor, 2),
        ["tool-older-home"] = visitor => Open(visitor, 3),
        ["tool-older-home-looks"] = visitor => Open(visitor, 4),
        ["tmp-home"] = async visitor =>
        {
            await Open(visitor, 3);
            var tool = Scenes.Find<CharacterEditorManager>()!;
            tool.editBase.dormAnimTypeDropdown.Value = 1;
            await visitor.Settle();
            await visitor.Tap("Buttons/Save");
            await visitor.Tap("Sheet/Yes");
            // Saving goes on after the tap on Yes, so the walk waits until no unsaved change is
            // left before it settles.
            await MainThread.Until(() => !tool.HasChanges);
            await visitor.Settle();
        },
        ["tmp-looks"] = async visitor =>
        {
            await Open(visitor, 4);
            var tool = Scenes.Find<CharacterEditorManager>()!;
            await visitor.Tap("Looks/List/Viewport/Content/Look(Clone)/Toggle");
            tool.editBase.dress.Value = 2;
            await visitor.Settle();
            await visitor.Tap("Looks/Buttons/Add");
            // AddLook takes the lowest free number, so this expects 01 and 02 to be taken and 03
            // to be free.
            await MainThread.Until(() => tool.key.Value == "C_04_00001_03");
            await visitor.Settle();
        },
        ["tmp-base"] = async visitor =>
        {
            await Open(visitor, 1);
            var tool = Scenes.Find<CharacterEditorManager>()!;
            tool.showsRoom.IsOn = true;
            // An index into the types listed by EditBaseMenuUI.Show: 3 is Heavy, or Pole if the
            // list starts with Null because no type is set yet.
            tool.editBase.battleAnimTypeDropdown.Value = 3;
            await visitor.Settle();
            await visitor.Tap("Creating/People/Viewport/Content/Person(Clone)/Toggle");
            await visitor.Tap("Buttons/ChangeMode");
            // ReturnMenu asks first if there are unsaved changes, and the walk does not answer.
            await visitor.Tap("Title/Home");
        },
    };

    static async Task Open(Visitor visitor, int mode)
    {
        await visitor.Open("CharacterEditorManager");
        await visitor.Tap($"ModeSelectUI/Phase{mode}");
        await MainThread.Until(static () => Scenes.Find<CharacterEditorManager>()!.key.Value != "");
    }
}
