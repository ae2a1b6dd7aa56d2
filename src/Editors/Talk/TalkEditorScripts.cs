/*
 * Drives the editors through simulated taps and pointer input to bring them into named states; the
 * panel script continues from the steps of the plain story script.
 */
using System.Numerics;
using Kelto.Editors;

namespace Launcher;

sealed class TalkEditorScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["tool-story"] = Open,
        ["tool-story-panel"] = async visitor =>
        {
            await Open(visitor);
            // Entries are [from, to], so each group holds the links leaving one block: A-B, A-C
            // and D-E give A. Throws if no block branches.
            await OpenMenu(visitor, TalkEditorTools.lineConnectBlock.GroupBy(static ends => ends[0]).First(static links => links.Count() > 1).Key);
            await visitor.Tap("ToolsMenu/EditorBlock");
        },
        ["tool-picture"] = async visitor =>
        {
            await visitor.Open("TalkPicture");
            Scenes.FindObject("Actor_B_CG")!.Get<Image>()!.Sprite = await Assets.Load<Sprite>("luo-hanting_full");
            await visitor.WaitUntilLoaded();
        },
    };

    static async Task Open(Visitor visitor)
    {
        await visitor.Open("TalkEditor");
        await visitor.Tap("PlotList/List/Viewport/Content/PlotButton(Clone)");
    }

    static async Task OpenMenu(Visitor visitor, SceneObject block)
    {
        // The graph's world positions are in pointer coordinates, so the block's position needs no
        // conversion.
        InputFeed.MovePointer(new Vector2(block.Transform.Position.X, block.Transform.Position.Y));
        InputFeed.Set(Key.MouseRight, isDown: true);
        InputFeed.Set(Key.MouseRight, isDown: false);
        await visitor.WaitUntilLoaded();
    }
}
