using Kelto.Editors;

namespace Kelto.Tests;

public class QuestionTests
{
    [Fact]
    public void QuestionsAreAskedOnceAndOneAfterAnother()
    {
        using var world = new World();
        GameContent.Open();
        world.Run(async () =>
        {
            var first = Questions.Ask("劇情", "要刪除嗎？");
            var name = Questions.AskName("另存", "C_01_", "02");
            await MainThread.NextFrame();
            Assert.Same(first, Questions.Ask("劇情", "要刪除嗎？"));
            await InputFeed.Tap("Sheet/Yes");
            Assert.True(await first);
            Assert.True(Questions.AreOpen);

            // A name must not contain a path that leaves the folder.
            await MainThread.Until(static () => Scenes.Find<ToolNaming>() is not null);
            var nameDialog = Scenes.Find<ToolNaming>()!;
            nameDialog.field.Value = "../02";
            await MainThread.NextFrame();
            Assert.False(nameDialog.yes.Interactable);
            // Enter selects a character in the input method, and must not close the dialog.
            InputFeed.Compose("明", 0, 1);
            InputFeed.Set(Key.Enter, isDown: true);
            InputFeed.Set(Key.Enter, isDown: false);
            nameDialog.field.Value = "02";
            await MainThread.NextFrame();
            await MainThread.NextFrame();
            Assert.False(name.IsCompleted);
            InputFeed.Compose("", 0, 0);
            await InputFeed.Tap("Sheet/Yes");
            Assert.Equal("02", await name);

            // A question ends with false if its scene is closed.
            var left = Questions.Ask("劇情", "要離開嗎？");
            await MainThread.Until(static () => Scenes.Find<ToolQuestion>() is not null);
            Scenes.Find<ToolQuestion>()!.Object.Parent!.Destroy();
            Assert.False(await left);
            Assert.False(Questions.AreOpen);
        });
    }
}
