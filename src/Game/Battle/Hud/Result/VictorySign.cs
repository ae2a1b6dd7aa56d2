namespace Kelto.BattleScene;

/// <summary>The victory title. It appears in large letters on a coloured band, while petals fall. Then it moves up to make room for the result.</summary>
public sealed class VictorySign : Component
{
    const float BandSeconds = 0.14f, FlashSeconds = 0.3f, Brightness = 0.3f, LandSeconds = 0.2f, Falling = 1.6f, MoveSeconds = 0.4f, TurnSpeed = 4;

    [Authored] public RectTransform word = null!;
    [Authored] public Image rays = null!, band = null!, flash = null!;
    [Authored] public ParticleSystem[] petals = [];

    /// <summary>Background of the result page: a morning sky.</summary>
    [Authored] public Group morning = null!;

    /// <summary>Position to which the title moves when the result appears below it.</summary>
    [Authored] public Vector2 wordAtRest;

    /// <summary>Scale of the title when it is above the result, as a factor.</summary>
    [Authored] public float sizeAtRest;

    public void Land()
    {
        Object.ActiveSelf = true;
        AudioController.Instance?.PlaySE("victory_sting").Forget();
        word.LocalScale = new Vector3(Falling);
        word.ScaleTo(1, LandSeconds).With(Ease.InCubic).Then(Flash);
        band.Rect.LocalScale = new Vector3(0, 1, 1);
        band.Rect.ScaleTo(1, BandSeconds).With(Ease.OutCubic);
        morning.Alpha = 0;
    }

    /// <summary>Moves the title up to make room for the result.</summary>
    /// <returns>Duration of the movement, in seconds.</returns>
    public float MoveUp()
    {
        word.SlideTo(wordAtRest, MoveSeconds).With(Ease.InOutCubic);
        word.ScaleTo(sizeAtRest, MoveSeconds).With(Ease.InOutCubic);
        morning.FadeTo(1, MoveSeconds);
        band.FadeTo(0, MoveSeconds / 2);
        // Stop the petals now, so that none of them covers the result.
        foreach (var side in petals) side.Stop();
        return MoveSeconds;
    }

    void Flash()
    {
        flash.Object.ActiveSelf = true;
        flash.Alpha = Brightness;
        flash.FadeTo(0, FlashSeconds).Then(() => flash.Object.ActiveSelf = false);
    }

    protected override void OnUpdate() => rays.Transform.LocalAngles = new Vector3(0, 0, Clock.Time * TurnSpeed);
}
