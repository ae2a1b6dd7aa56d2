/*
 * Checks two chains of callbacks: a menu answer that opens the next question, and a click beside a
 * sheet that starts the next click detection. Both fail if the code clears its state after calling
 * back instead of before, because it would then wipe out what the callback has just set up.
 */
using RTE.CharacterEditor;

namespace Kelto.Tests;

public class WarnningMenuTests
{
    /// <summary>What follows an answer may ask again, and what a click beside a menu closes may open the next one.</summary>
    [Fact]
    public void OneQuestionLeadsToTheNext()
    {
        using var world = new World();
        GameLayers.Define();
        Content.Open(Content.FindShippedFolder());
        var canvas = SceneObject.Unplaced("UICanvas", isRect: true);
        canvas.Add<Canvas>();
        Scenes.Active.Add(canvas);
        world.Run(async () => (await Assets.Load<SceneObject>("WarnningMenu.prefab"))!.Copy(canvas).Name = "WarnningMenu");
        var menu = new WarnningMenuUI();
        menu.Init();
        Assert.Null(Scenes.FindObject("WarnningMenu"));

        var answers = new List<string>();
        menu.ShowUI("刪除？", () => menu.ShowUI("刪掉了", () => answers.Add("OK")), () => answers.Add("否"));
        world.Run(() => InputFeed.Tap("ButtonOk"));
        Assert.Equal("刪掉了", Scenes.FindObject("BG/Text")!.Get<Text>()!.Value);
        // The second question is given no action for "No", so its cancel button must be gone.
        Assert.Null(Scenes.FindObject("ButtonCancel"));
        world.Run(() => InputFeed.Tap("ButtonOk"));
        Assert.Equal(["OK"], answers);
        Assert.Null(Scenes.FindObject("WarnningMenu"));

        var detector = new UIInputEventSystem();
        detector.Init();
        var sheet = new SceneObject("Sheet", canvas).Rect;
        sheet.Size = new Vector2(200, 200);
        var (inside, beside) = (Screen.Size / 2, Vector2.One);
        var closed = 0;
        // The first click beside the sheet only starts a second detection, so the counter reaches
        // 1 with the second such click.
        detector.StartCancelClickDetect(sheet, () => detector.StartCancelClickDetect(sheet, () => closed++));
        Click(inside, inside);
        Click(beside, beside);
        Assert.Equal(0, closed);
        // Press and release must both lie beside the sheet. A drag across its edge in either
        // direction does not count.
        Click(beside, inside);
        Click(inside, beside);
        Assert.Equal(0, closed);
        Click(beside, beside);
        Assert.Equal(1, closed);

        void Click(Vector2 down, Vector2 up)
        {
            // Press and release get a step and an update each, so the detector sees them as
            // separate events.
            foreach (var (place, isDown) in ((Vector2, bool)[])[(down, true), (up, false)])
            {
                InputFeed.MovePointer(place);
                InputFeed.Set(Key.MouseLeft, isDown);
                world.Step();
                detector.Update();
            }
        }
    }
}
