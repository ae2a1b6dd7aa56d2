/*
 * Opens the weapon editor, waits for its first weapon so that this load cannot replace the sword,
 * then tries a material and an effect without saving.
 */
using Kelto.Editors;

namespace Launcher;

sealed class WeaponEditorWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["tool-weapons"] = async visitor =>
        {
            await visitor.Open("WeaponEditor");
            var tool = Scenes.Find<WeaponEditor>()!;
            await MainThread.Until(() => tool.key.Value != "");
            await tool.Open("sword");
            await visitor.Tap("Material/blade_jade");
            await visitor.Tap("Effect/WeaponMoonlight");
        },
    };
}
