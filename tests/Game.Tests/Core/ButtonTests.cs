/*
 * Checks how a button tells taps, long presses and drags apart, and which sound is left playing
 * when a tap opens a window. Both tests build a canvas in a new World, drive the pointer through
 * it and advance time with Step. The press callbacks write to a log that TakeLog empties on
 * reading, so an assertion sees just the entries since the previous one.
 */
namespace Kelto.Tests;

public sealed class ButtonTests : IDisposable
{
    readonly World world = new();
    readonly List<string> log = [];

    public void Dispose() => world.Dispose();

    [Fact]
    public void ShortLongAndMovedPressesAreDistinguished()
    {
        var canvas = Screens.Canvas();
        var slot = canvas.AddChild<Image>("Slot", 0, 0, 100, 100);
        var press = slot.Add<ButtonEvent_Drag>();
        press.SetPressEvent(() => log.Add("tap"), () => log.Add("long"), 1);
        press.SetDragEvent(_ => log.Add("drag"), _ => log.Add("drop"));
        var middle = slot.Rect.GetScreenCenter();
        var (near, far) = (middle + new Vector2(20, 0), middle + new Vector2(400, 0));

        world.Tap(slot);
        Assert.Equal(["tap"], TakeLog());

        world.Drag(middle);
        // Drag leaves the mouse button down, so the press goes on during these steps and becomes a
        // long one.
        world.Step(29);
        Assert.Equal(["long"], TakeLog());
        world.Drag(middle, near, middle, near);
        world.ReleaseMouse();
        // The release after a long press gives "drop" and no "tap".
        Assert.Equal(["drag", "drag", "drop"], TakeLog());

        // The slot is 100 wide and the pointer moves 400 away at once, so the press counts as
        // neither tap, long press nor drag, however long it is held.
        world.Drag(middle, far);
        world.Step(40);
        world.ReleaseMouse();
        Assert.Empty(TakeLog());
    }

    [Fact]
    public void SoundOfOpenedWindowReplacesButtonSound()
    {
        var canvas = Screens.Canvas();
        var window = canvas.AddChild<Image>("Window", 500, 0, 100, 100);
        window.Object.ActiveSelf = false;
        // The lengths tell the sounds apart: after ten steps this 0.2-second clip is over, while
        // the button's 2-second clip would still play.
        window.Add<OpenSe>().audioClip = Silence(0.2f);
        var button = canvas.AddChild<Image>("Button", 0, 0, 100, 100).Add<Button>();
        button.Add<ButtonSe>().audioClip = Silence(2);
        button.Clicked = () => window.Object.ActiveSelf = true;

        world.Tap(button);
        Assert.True(Effects.IsPlaying);
        world.Step(10);
        Assert.False(Effects.IsPlaying);
        // The window is already open, so this tap opens nothing and the button's own long clip
        // plays on.
        world.Tap(button);
        world.Step(10);
        Assert.True(Effects.IsPlaying);
    }

    static AudioSource Effects => AudioController.Instance!.Object.Child("SeAudioSource")!.Get<AudioSource>()!;

    static AudioClip Silence(float seconds) => new("silence", AudioFile.Write(new short[(int)(seconds * AudioFile.Rate)], 1, loops: false));

    string[] TakeLog()
    {
        // The copy has to be made before Clear, which would otherwise empty the result too.
        string[] entries = [.. log];
        log.Clear();
        return entries;
    }
}
