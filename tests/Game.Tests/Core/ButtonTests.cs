namespace Kelto.Tests;

public sealed class ButtonTests : IDisposable
{
    readonly World world = new();
    readonly List<string> log = [];

    public void Dispose() => world.Dispose();

    [Fact]
    public void APressIsATapOrLongOrNothing()
    {
        var canvas = Screens.Canvas();
        var slot = canvas.Put<Image>("Slot", 0, 0, 100, 100);
        var press = slot.Add<ButtonEvent_Drag>();
        press.SetPressEvent(() => log.Add("tap"), () => log.Add("long"), 1);
        press.SetDragEvent(_ => log.Add("drag"), _ => log.Add("drop"));
        var middle = slot.Rect.MiddleOnScreen();
        var (near, far) = (middle + new Vector2(20, 0), middle + new Vector2(400, 0));

        world.Tap(slot);
        Assert.Equal(["tap"], Take());

        world.Drag(middle);
        world.Step(29);
        Assert.Equal(["long"], Take());
        world.Drag(middle, near, middle, near);
        world.Lift();
        Assert.Equal(["drag", "drag", "drop"], Take());

        world.Drag(middle, far);
        world.Step(40);
        world.Lift();
        Assert.Empty(Take());
    }

    string[] Take()
    {
        string[] taken = [.. log];
        log.Clear();
        return taken;
    }
}
