using System.Collections;

namespace Kelto;

/// <summary>A gate at night. The unit comes nearer with each drum beat, until the gate opens by itself.</summary>
public sealed class NightGate : MoonGate
{
    const float SecondsBetweenSteps = 0.4f, Tremor = 4;

    [Authored] public Image night = null!, wind = null!, doorGap = null!, flash = null!;
    [Authored] public AudioClip windSound = null!, stepSound = null!;

    public override IEnumerator Approach()
    {
        Play(windSound);
        wind.Sprite = Unit.WindInFront;
        wind.Object.Rect.AnchoredPosition = new Vector2(1500, 300);
        wind.Object.Rect.SlideTo(new Vector2(-1700, -200), 1.4f).With(Ease.InOutSine);
        yield return Wait.Seconds(0.9f);
        LightUp(0.5f);
        night.FadeTo(0, 0.5f);
        yield return Wait.Seconds(0.2f);
        foreach (var nearness in (float[])[0.4f, 0.6f, 0.8f])
        {
            Play(stepSound);
            MoveShadow(nearness, 0.35f + 0.5f * (nearness - 0.4f), 0.12f);
            // The loudest moment of this sound is 0.88 seconds after its start, which is when the gate opens.
            if (nearness == 0.8f) Play(openSound);
            yield return Wait.Seconds(SecondsBetweenSteps);
        }
        Play(stepSound);
        MoveShadow(1, 0.9f, 0.12f);
        yield return Wait.Seconds(0.18f);
        doorGap.Object.ActiveSelf = true;
        doorGap.Transform.LocalScale = new Vector3(0.1f, 1, 1);
        doorGap.Transform.ScaleTo(1, 0.3f).With(Ease.InQuad);
        night.FadeTo(0.45f, 0.15f);
        foreach (var door in doors) door.Transform.Shake(0.3f, new Vector3(Tremor, 0, 0), fades: false, frequency: 30);
        yield return Wait.Seconds(0.3f);
    }

    // Pause the background music until the gate has disappeared.
    protected override void OnCreated() => AudioController.Instance?.PauseBGM(isFade: true);

    protected override void OnDestroyed()
    {
        AudioController.Instance?.ContinueBGM();
        AudioController.Instance?.ReturnBGM();
    }

    public override void Open()
    {
        night.Object.ActiveSelf = doorGap.Object.ActiveSelf = wind.Object.ActiveSelf = false;
        flash.Object.ActiveSelf = true;
        flash.FadeTo(0, 0.4f).With(Ease.InQuad);
        foreach (var door in doors) door.SlideApart(0.12f);
    }
}
