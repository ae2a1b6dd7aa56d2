/*
 * Checks how a view's fades interact: when the view takes input, which of several Show and Hide
 * calls counts, and whether completion actions run. A fresh world and one initialized TestView are
 * set up for each test, which then steps the world to let fades advance. Completion actions report
 * through the field ended, so its value tells both how often and in what state they ran.
 */
namespace Kelto.Tests;

public sealed class ViewTests : IDisposable
{
    readonly World world = new();
    readonly TestView view;
    int ended;

    public ViewTests()
    {
        var root = new SceneObject("Root");
        view = root.Add<TestView>();
        view.Initialize(root, null!);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void ViewTakesInputOnlyWhileFullyVisible()
    {
        view.HideUIEvent();
        view.EnableBlocksRaycasts(false);
        view.Show(true);
        world.Step(5);
        Assert.True(view.IsVisible() && !view.IsBlocksRaycasts());
        world.Step(6);
        Assert.True(view.IsBlocksRaycasts());

        // Adds 1 if the view is still active when the action runs and 100 if not, so the expected
        // 1 proves a single run before deactivation.
        view.Hide(true, completeAction: () => ended += view.activeInHierarchy ? 1 : 100);
        Assert.False(view.IsBlocksRaycasts());
        world.Step(11);
        Assert.Equal((1, false), (ended, view.activeInHierarchy));
    }

    [Fact]
    public void ShowingViewCancelsHiding()
    {
        view.Hide(true, completeAction: () => ended++);
        world.Step(3);
        view.Show(true);
        world.Step(20);
        Assert.Equal((0, true), (ended, view.IsVisible()));

        view.Hide(false, completeAction: () => ended++);
        view.Hide(true, completeAction: () => ended++);
        world.Step(20);
        Assert.Equal((0, false), (ended, view.IsVisible()));
    }

    [Fact]
    public void LastShowOrHideOfFrameCounts()
    {
        view.Hide(true);
        view.Show(true);
        world.Step(20);
        Assert.True(view.IsVisible() && view.IsBlocksRaycasts());

        view.Hide(false);
        view.Show(true);
        view.Hide(true);
        world.Step(20);
        Assert.False(view.IsVisible());
    }

    [Fact]
    public void NewFadeCompletesPreviousOne()
    {
        var panel = new SceneObject("Panel");
        UITools.HideUIObject(panel, true, () => ended++);
        world.Step(3);
        UITools.ShowUIObject(panel, true, () => Assert.Equal(0, ended));
        // No step lies between this and the call above, so the hide's action must have run inside
        // ShowUIObject.
        Assert.Equal((1, true), (ended, panel.ActiveSelf));
        world.Step(20);
        Assert.Equal(1, panel.Get<Group>()!.Alpha);
    }

    sealed class TestView : UIView<UIControl>;
}
