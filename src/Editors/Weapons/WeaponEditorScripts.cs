/*
 * Opens the weapon editor, waits until a weapon's name shows that its rows are built, then chooses
 * a model and its first skin.
 */
using Kelto.Editors;

namespace Launcher;

sealed class WeaponEditorScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["tool-weapons"] = async visitor =>
        {
            await visitor.Open("WeaponEditor");
            await MainThread.Until(static () => Scenes.Find<WeaponEditor>()!.key.Value != "");
            await visitor.Tap("Weapon/sword", "Skin/sword_01");
        },
    };
}
