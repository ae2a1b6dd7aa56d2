namespace Kelto.BattleScene;

/// <summary>An acupoint: a point on the target that the player can tap. A ring around it becomes smaller while the time passes.</summary>
public sealed class AcupointMark : Component
{
    const float EnterSeconds = 0.25f, SplashSeconds = 0.35f, MaxRingScale = 1.8f, InitialScale = 2.4f;

    static readonly Color waitingColor = Color.Parse("#fbf1dc"), hitColor = Color.Parse("#e8503a");

    [Authored] public Button button = null!;
    [Authored] public Image ring = null!, dot = null!, splash = null!;

    public void Enter(float after)
    {
        Object.ActiveSelf = true;
        (button.Interactable, button.Clicked) = (false, null);
        (dot.Color, ring.Alpha, splash.Alpha) = (waitingColor with { A = 0 }, 0, 0);
        ring.Rect.LocalScale = new Vector3(MaxRingScale);
        dot.Rect.LocalScale = new Vector3(InitialScale);
        dot.Rect.ScaleTo(1, EnterSeconds).With(Ease.OutCubic).After(after);
        dot.FadeTo(1, EnterSeconds).After(after);
    }

    public void Open(Action onHit)
    {
        (ring.Alpha, button.Interactable) = (1, true);
        button.Clicked = () =>
        {
            button.Interactable = false;
            Splash();
            onHit();
        };
    }

    /// <summary>Sets the size of the ring around the point. The ring shows the player how much time is left.</summary>
    /// <param name="left">Remaining time, as a fraction (0 to 1). At 0, the ring touches the point.</param>
    public void Close(float left) => ring.Rect.LocalScale = new Vector3(float.Lerp(1, MaxRingScale, left));

    public void Splash()
    {
        (dot.Color, ring.Alpha, splash.Alpha) = (hitColor, 0, 1);
        splash.Rect.LocalScale = new Vector3(0.4f);
        splash.Rect.ScaleTo(1.3f, SplashSeconds).With(Ease.OutCubic);
        splash.FadeTo(0, SplashSeconds);
    }
}
