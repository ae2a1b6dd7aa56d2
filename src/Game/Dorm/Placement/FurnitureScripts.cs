using Kelto.DormScene;
using Kelto.Editors;

namespace Launcher;

sealed class FurnitureScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["furniture"] = async visitor =>
        {
            await visitor.Open("Furniture");
            await MainThread.Until(static () => Scenes.FindAll<FurnitureLine>().All(static line => line.HasNames));
        },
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
            var view = Scenes.FindObject("Furniture/View")!.Transform.Children[0].Object;
            (view.Child("Effect_Day")!.ActiveSelf, view.Child("Effect_Night")!.ActiveSelf) = (false, true);
            await visitor.WaitUntilLoaded();
        },
    };
}
