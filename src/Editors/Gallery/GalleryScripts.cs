/*
 * Maps script names to functions that bring a visitor to the gallery scene, mostly to one of its
 * tabs or buttons by object path. The paths must match the object names in the scene, so renaming
 * a tab there means changing it here too.
 */
namespace Launcher;

sealed class GalleryScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["gallery"] = visitor => visitor.Open("Gallery"),
        ["gallery-frames"] = visitor => InScene(visitor, "Gallery", "Tabs/畫面"),
        ["gallery-text"] = visitor => InScene(visitor, "Gallery", "Tabs/文字"),
        ["gallery-motion"] = visitor => InScene(visitor, "Gallery", "Tabs/動靜"),
        ["gallery-masks"] = visitor => InScene(visitor, "Gallery", "Tabs/遮罩"),
        ["gallery-pages"] = visitor => InScene(visitor, "Gallery", "Tabs/翻頁"),
        ["gallery-details"] = visitor => InScene(visitor, "Gallery", "Tabs/小物"),
        ["gallery-figures"] = visitor => InScene(visitor, "Gallery", "Tabs/立體"),
        ["gallery-dialog"] = visitor => InScene(visitor, "Gallery", "Buttons/Open"),
        ["gallery-bag"] = visitor => InScene(visitor, "Gallery", "Buttons/Bag"),
        ["gallery-system"] = async visitor =>
        {
            await InScene(visitor, "Gallery", "Tabs/系統");
            // The script ends only when this object can no longer be found, so that the next step
            // does not meet the loading cover.
            await MainThread.Until(static () => Scenes.FindObject("LoadUI/Simple") is null);
        },
    };
}
