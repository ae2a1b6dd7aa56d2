/*
 * Maps each name to a way through the furniture list or the room, and night is set by switching
 * objects in the opened scene.
 */
using Kelto.Editors;

namespace Launcher;

sealed class FurnitureWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["furniture"] = async visitor =>
        {
            await visitor.Open("Furniture");
            // Waits until each line has its names; if no line exists yet, the condition is already
            // true.
            await MainThread.Until(static () => Scenes.FindAll<FurnitureLine>().All(static line => line.HasNames));
        },
        ["furniture-rooms"] = visitor => InScene(visitor, "Furniture", "Tabs/房間"),
        ["room"] = visitor => visitor.Open("Room"),
        ["room-night"] = async visitor =>
        {
            await visitor.Open("Room");
            // Both lights and effects must change together, or day and night would mix.
            var (lights, view) = (Scenes.FindObject("Lights")!, Scenes.FindObject("Furniture/View")!.Transform.Children[0].Object);
            (lights.Child("Day")!.ActiveSelf, view.Child("Effect_Day")!.ActiveSelf) = (false, false);
            (lights.Child("Night")!.ActiveSelf, view.Child("Effect_Night")!.ActiveSelf) = (true, true);
            await visitor.Settle();
        },
    };
}
