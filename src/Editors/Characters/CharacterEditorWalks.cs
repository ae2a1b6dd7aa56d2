/*
 * Walks through the character editor with taps and direct changes of its controls. Apart from
 * tool-choose, which stops after opening the scene, each walk begins with Open to get a character,
 * because modes, pages and motions need one. The walks for keys then filter the motion list, tap a
 * row and work on its tracks.
 */
using RTE.CharacterEditor;

namespace Launcher;

sealed class CharacterEditorWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["tool-choose"] = visitor => visitor.Open("CharacterEditor"),
        ["tool-characters"] = async visitor =>
        {
            await Open(visitor);
            await visitor.Tap("Pages/Base");
            await visitor.Tap("View/Room");
        },
        ["tool-keys-home"] = async visitor =>
        {
            await Open(visitor);
            await visitor.Tap("Modes/Dorm");
            Scenes.Find<MotionList>()!.search.Value = "SitTea";
            await visitor.Settle();
            // Settling before this tap lets the list apply the search; otherwise the row could
            // still be from the unfiltered list.
            await visitor.Tap("Motions/List/Viewport/Content/ToolRow(Clone)");
        },
        ["tool-dorm-motions"] = async visitor =>
        {
            await Open(visitor);
            await visitor.Tap("Modes/Dorm");
            await visitor.Tap("Pages/Base");
            await visitor.Tap("Combine/PlayAll");
        },
        ["tool-keys"] = async visitor =>
        {
            await Open(visitor);
            Scenes.Find<MotionList>()!.search.Value = "CloseAtk01_02";
            await visitor.Settle();
            await visitor.Tap("Motions/List/Viewport/Content/ToolRow(Clone)");
            var timeline = Scenes.Find<EditCompleteMenuUI>()!;
            timeline.fxMainTypeDropdown.Value = (int)BattleFXMainType.NormalAttack;
            foreach (var lane in (string[])["General", "攻擊", "Sound", "Face"]) await visitor.Tap($"Tracks/{lane}/Add");
            // This key exists only because the loop above added one to the same lane.
            await visitor.Tap("Tracks/攻擊/Lane/Key(Clone)");
        },
    };

    static async Task Open(Visitor visitor)
    {
        await visitor.Open("CharacterEditor");
        await visitor.Tap("List/Viewport/Content/CharacterFileButton(Clone)/Toggle");
        // The tap on the toggle only marks the character; Yes can be pressed from then on and
        // closes the dialog.
        await visitor.Tap("Sheet/Yes");
    }
}
