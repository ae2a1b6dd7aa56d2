namespace Kelto.BattleScene;

/// <summary>The great word of a victory. A band runs in, it lands there at their feet, petals fall on both sides of the winners, and then it makes room for what they have won.</summary>
public sealed class VictorySign : Component
{
    const float BandSeconds = 0.14f, FlashSeconds = 0.3f, Brightness = 0.3f, LandSeconds = 0.2f, Falling = 1.6f, MoveSeconds = 0.4f, TurnSpeed = 4;

    [Authored] public RectTransform word = null!;
    [Authored] public Image rays = null!, band = null!, flash = null!;
    [Authored] public ParticleSystem[] petals = [];

    /// <summary>The sky of the result, with the sun behind whoever has done most.</summary>
    [Authored] public Group morning = null!;

    /// <summary>Where the word stands over the result and how large.</summary>
    [Authored] public Vector2 wordAtRest;

    /// <inheritdoc cref="wordAtRest"/>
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

    /// <returns>How long that takes.</returns>
    public float MakeRoom()
    {
        word.SlideTo(wordAtRest, MoveSeconds).With(Ease.InOutCubic);
        word.ScaleTo(sizeAtRest, MoveSeconds).With(Ease.InOutCubic);
        morning.FadeTo(1, MoveSeconds);
        band.FadeTo(0, MoveSeconds / 2);
        // The last of them are down before there is anything to read.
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
