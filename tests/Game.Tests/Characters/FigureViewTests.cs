/*
 * Opens the gallery scene and checks that its four figure views work independently of each other.
 * Each view shows a picture of a model that stands on a FigureStage of its own, so the test
 * compares pictures and stage positions, then turns one view and expects the others to stay still.
 * At the end it hides and destroys the page to check that the stages go with it.
 */
namespace Kelto.Tests;

public class FigureViewTests
{
    [Fact]
    public void EachViewRendersAndRotatesItsOwnModel()
    {
        using var world = new World();
        world.Open("Gallery");
        world.Run(async () =>
        {
            await MainThread.NextFrame();
            await InputFeed.Tap("Tabs/立體");
            // Models load asynchronously, so the checks wait until all four views have a picture.
            await MainThread.Until(static () => Views.Count == 4 && Views.TrueForAll(static view => view.picture.Picture is not null));
        });
        Assert.Equal(4, Views.Select(static view => view.picture.Picture).Distinct().Count());
        Assert.Equal(4, Scenes.FindAll<FigureStage>().Select(static stage => stage.Transform.Position).Distinct().Count());
        Assert.True(Views[0].Model!.IsPlayingAnimation("Victory"));
        Assert.DoesNotContain(Views, static view => view.waiting!.ActiveSelf);

        var middle = Views[0].Object.Rect.GetScreenCenter();
        world.Drag(middle, middle + new Vector2(100, 0));
        world.ReleaseMouse();
        // Dragging 100 to the right turns the figure by -30, and only in the view under the
        // pointer.
        Assert.Equal((-30, 0), (MathF.Round(Views[0].Rotation), Views[1].Rotation));

        // Of two simultaneous loads, the later call wins. A hidden view renders nothing.
        world.Run(() => Task.WhenAll(Views[0].Show("C_01_00005_01"), Views[0].ShowObject("F_013_04022_01.prefab")));
        // Model is null because the object loaded last is no character.
        Assert.Null(Views[0].Model);
        var page = Views[0].Object.Parent!;
        page.ActiveSelf = false;
        Assert.Empty(Scenes.FindAll<FigureStage>());
        page.DestroyNow();
        world.Step();
        // Inactive stages are included here, because a stage that was merely hidden would
        // otherwise go unnoticed.
        Assert.Empty(Scenes.FindAll<FigureStage>(withInactive: true));
    }

    static List<FigureView> Views => Scenes.FindAll<FigureView>();
}
