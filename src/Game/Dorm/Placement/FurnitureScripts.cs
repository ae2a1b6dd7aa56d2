/*
 * Maps each name to a script that opens the furniture list or the room for a visitor; the room
 * scripts set day or night before they wait for loading.
 */
using Kelto.DormScene;

namespace Launcher;

sealed class FurnitureScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["furniture"] = visitor => visitor.Open("Furniture"),
        ["furniture-rooms"] = visitor => InScene(visitor, "Furniture", "Tabs/房間"),
        ["room"] = async visitor =>
        {
            await visitor.Open("Room");
            DormRenderSetting.GetInstance()!.ChangeTime(false);
            await visitor.WaitUntilLoaded();
        },
        ["room-night"] = async visitor =>
        {
            await visitor.Open("Room");
            DormRenderSetting.GetInstance()!.ChangeTime(true);
            // The effects are under the view's first child, which is looked up only once the scene
            // is open.
            var view = Scenes.FindObject("Furniture/View")!.Transform.Children[0].Object;
            (view.Child("Effect_Day")!.ActiveSelf, view.Child("Effect_Night")!.ActiveSelf) = (false, true);
            await visitor.WaitUntilLoaded();
        },
    };
}
