using Kelto.BattleScene;
using Kelto.Editors;

namespace Kelto.Tests;

public class CameraViewEditorTests
{
    /// <summary>
    /// Typed numbers take effect at once and are limited to the range of their sliders. Closing the window asks about changes, even while the author is typing.
    /// </summary>
    [Fact]
    public void TypedNumberTakesEffectAndCanBeReverted()
    {
        using var world = new World();
        world.Open("CameraViewEditor", hasSources: true);
        world.Run(async () =>
        {
            await InputFeed.Tap("Content/Entry(Clone)");
            var tool = Scenes.Find<CameraViewEditor>()!;
            var views = (await Assets.Load<CameraViews>("CameraViews.asset"))!;
            var choice = views.choice;
            // The list must contain every camera view.
            var all = typeof(CameraViews).GetFields().Count(static field => field.FieldType == typeof(CameraView)) + views.critical.Count;
            Assert.Equal(all, tool.entry.Object.Parent!.GetAllBelow<Toggle>().Count);
            var (before, seen) = (choice.distance, tool.battle.Transform.Position);
            var distance = tool.rows.GetAllBelow<MemberRow>()[2];
            // This view has no distance of its own. The preview must still show the character from outside.
            Assert.InRange(Vector3.Distance(seen, tool.actor.Position), 3, 12);

            distance.number.Focus();
            InputFeed.Type("500");
            await MainThread.NextFrame();
            await MainThread.NextFrame();
            UnsavedChanges.Quit();
            await InputFeed.Tap("Sheet/No");
            Assert.False(Loop.IsQuitting);
            Assert.Equal((20, 20), (choice.distance, distance.slider.Value));
            Assert.True(Vector3.Distance(seen, tool.battle.Transform.Position) > 5);
            await Type(tool.rows.GetAllBelow<MemberRow>()[0].number, "");
            Assert.Null(choice.swing);

            await InputFeed.Tap("TakeBack");
            Assert.Equal(before, choice.distance);
            Assert.False(tool.rows.HasChanges);

            // A click into a field must not change a number that is outside the range of its slider.
            choice.distance = 25;
            tool.rows.Refresh();
            distance.number.Focus();
            distance.number.Leave();
            Assert.Equal(25, choice.distance);

            // An arrow moves the character only along its own axis, even if the pointer leaves that axis.
            var foot = Camera.Main!.WorldToScreen(tool.actor.Position);
            await Drag(new Vector2(foot.X, foot.Y + 100), new Vector2(80, 60));
            Assert.Equal((0, 0), (tool.actor.Position.X, tool.actor.Position.Z));
            Assert.True(tool.actor.Position.Y > 0.2f);

            // Dragging the front of the horizontal ring to the right turns the character to the left. Start at its left side, because another ring crosses it
            // in the middle.
            tool.handles.Turns = true;
            await MainThread.NextFrame();
            var facing = tool.actor.Forward;
            var depth = Camera.Main.WorldToScreen(tool.actor.Position).Z;
            var edge = Camera.Main.WorldToScreen(tool.actor.Position + Vector3.Normalize(new Vector3(-1, 0, -1)) * (120 * Camera.Main.GetVisibleHeight(depth) / 1080));
            await Drag(new Vector2(edge.X, edge.Y), new Vector2(80, -10));
            Assert.True(tool.actor.Up.Y > 0.999f && Vector3.Cross(facing, tool.actor.Forward).Y < -0.2f);

            // While the camera flies, the keys must not type into a field.
            distance.number.Focus();
            InputFeed.MovePointer(new Vector2(Screen.Width * 0.4f, Screen.Height * 0.8f));
            await MainThread.NextFrame();
            InputFeed.Set(Key.MouseRight, isDown: true);
            await MainThread.Until(() => !distance.number.IsFocused);

            async Task Drag(Vector2 from, Vector2 movement)
            {
                InputFeed.MovePointer(from);
                await MainThread.NextFrame();
                InputFeed.Set(Key.MouseLeft, isDown: true);
                await MainThread.NextFrame();
                InputFeed.MovePointer(from + movement);
                await MainThread.NextFrame();
                InputFeed.Set(Key.MouseLeft, isDown: false);
                await MainThread.NextFrame();
            }

            async Task Type(InputField field, string text)
            {
                field.Focus();
                // A focused field has its whole text selected, so one key deletes it.
                if (text == "") InputFeed.Set(Key.Backspace, isDown: true);
                else InputFeed.Type(text);
                await MainThread.NextFrame();
                await MainThread.NextFrame();
                field.Leave();
                await MainThread.NextFrame();
            }
        });
    }
}
