using System.Collections;

namespace Kelto;

/// <summary>
/// Scene that presents a unit. A new unit first passes through its gate. Then its stars and its name appear, and it speaks.
/// A tap leads to the next of these steps.
/// </summary>
public sealed class NewUnitUI : Component
{
    const float DriftSeconds = 0.4f, SecondsUntilTaps = 0.5f, SecondsPerRayTurn = 90;
    const float RaysSeconds = 0.5f, RaysStartScale = 0.3f, FlashSeconds = 0.4f;

    /// <summary>
    /// Pauses in seconds, for units with up to three, four, and five stars: from the gate to the first star, between stars, from the last star to the name, and
    /// between the characters of the name.
    /// </summary>
    static readonly (float Gate, float Star, float Name, float Letter)[] pauses = [(0.2f, 0.08f, 0.04f, 0), (0.4f, 0.12f, 0.1f, 0), (0.42f, 0.2f, 0.2f, 0.15f)];

    /// <summary>Offset of the scene while the gate is closed, in UI units. It puts the moon in the middle of the gate.</summary>
    static readonly Vector2 offsetBehindGate = new(-280, -54);

    [Authored] public Button screen = null!, skipBtn = null!;
    [Authored] public RectTransform scenery = null!, view = null!, gatePlace = null!;
    [Authored] public Image sky = null!, aura = null!, moon = null!, rays = null!, windBehind = null!, windInFront = null!, flash = null!;
    [Authored] public FullBodyPicture body = null!;
    [Authored] public UnitTitle title = null!;
    [Authored] public ContentBoxClass talk = null!;
    [Authored] public AudioClip bloomSound = null!, usualVoice = null!;

    bool isTapped, skipsAnimations, isTextComplete, hasClosedEyes, isRarest;

    /// <summary>True if the player skips all units that are not new.</summary>
    public bool IsSkipping { get; private set; }

    /// <summary>Presents a unit. The routine ends when the player taps after the unit has spoken.</summary>
    public IEnumerator Reveal(GetSabrelData unit, bool isNew, bool isLast)
    {
        (IsSkipping, skipsAnimations, isTextComplete) = (false, false, false);
        skipBtn.Object.ActiveSelf = !isLast;
        title.Object.ActiveSelf = talk.Object.ActiveSelf = scenery.Object.ActiveSelf = false;
        var loading = Task.WhenAll(unit.Load(), body.Show(unit.preset.cg));
        yield return Wait.Until(() => loading.IsCompleted);
        try
        {
            Prepare(unit, isNew);
            if (isNew && unit.CameraPeepEffectPrefab is { } gate) yield return PlayGate(unit, gate);
            yield return RunUntilTap(AnimateName(unit));
            ShowName();
            yield return Speak(unit);
        }
        finally
        {
            AudioController.Instance?.StopAllVoice();
        }
    }

    protected override void OnCreated()
    {
        body.GetLayout = static record => (record.characterGetUIOffset, record.characterGetUIScale);
        Tweens.Value(0, 360, SecondsPerRayTurn, angle => rays.Transform.LocalAngles = new Vector3(0, 0, angle)).With(Ease.Linear).Repeat().For(rays);
        windInFront.Rect.SlideTo(new Vector2(-36, -24), 5).With(Ease.InOutSine).Repeat(backAndForth: true);
        windBehind.Rect.SlideTo(new Vector2(24, -12), 6).With(Ease.InOutSine).Repeat(backAndForth: true);
        screen.Clicked = () => isTapped = true;
        skipBtn.Clicked = Skip;
    }

    // Scale the scene so that it covers the whole screen. If it is too high, its lower part is cut off, because the unit's head is at the top.
    protected override void OnLateUpdate()
    {
        var size = Object.Rect.Size / scenery.Size;
        var scale = Math.Max(size.X, size.Y);
        scenery.LocalScale = gatePlace.LocalScale = new Vector3(scale);
        scenery.AnchoredPosition = gatePlace.AnchoredPosition = new Vector2(0, (Object.Rect.Height - scenery.Height * scale) / 2);
    }

    /// <summary>The first tap on the skip button shows the unit's name and complete text. The next tap skips to the next new unit.</summary>
    void Skip()
    {
        if (isTextComplete) IsSkipping = true;
        isTapped = skipsAnimations = true;
    }

    void Prepare(GetSabrelData unit, bool isNew)
    {
        scenery.Object.ActiveSelf = true;
        (sky.Sprite, moon.Sprite, windBehind.Sprite, windInFront.Sprite) = (unit.Sky, unit.Moon, unit.WindBehind, unit.WindInFront);
        aura.Color = GameUISystem.LightOf(unit.Element) with { A = 0.5f };
        (isRarest, rays.Object.ActiveSelf) = (unit.preset.rarity >= 5, false);
        foreach (var wind in (Image[])[windBehind, windInFront])
        {
            Tweens.Stop(wind.Transform);
            (wind.Transform.LocalAngles, wind.Transform.LocalScale) = (new Vector3(0, 0, 30), new Vector3(0.6f));
        }
        title.Prepare(unit, isNew);
    }

    IEnumerator PlayGate(GetSabrelData unit, SceneObject template)
    {
        var gate = template.Copy(gatePlace.Object).Get<MoonGate>()!;
        gate.Prepare(unit, GameUISystem.LightOf(unit.Element), body);
        view.AnchoredPosition = offsetBehindGate;
        hasClosedEyes = gate.HasClosedEyes;
        if (hasClosedEyes) body.Face?.CloseEyes();
        yield return RunUntilTap(gate.Approach(), SecondsUntilTaps);
        gate.Open();
        view.SlideTo(Vector2.Zero, DriftSeconds).With(Ease.InOutQuad).Then(gate.Object.Destroy);
        yield return Wait.Seconds(GetPauses(unit).Gate);
    }

    IEnumerator AnimateName(GetSabrelData unit)
    {
        var (_, nextStar, name, nextLetter) = GetPauses(unit);
        title.Clear();
        foreach (var wind in (Image[])[windBehind, windInFront])
        {
            wind.Transform.TurnTo(Quaternion.Identity, 0.6f).With(Ease.OutCubic);
            wind.Transform.ScaleTo(1, 0.6f).With(Ease.OutCubic);
        }

        yield return title.ShowStars(nextStar);
        ShowRays();
        yield return Wait.Seconds(name);
        OpenEyes();
        yield return title.AnimateName(nextLetter);
        yield return Wait.Seconds(0.1f);
    }

    /// <summary>Shows the complete name and all stars, even if their animation was interrupted.</summary>
    void ShowName()
    {
        OpenEyes();
        ShowRays();
        title.ShowAll();
    }

    /// <summary>Shows rays of light behind the moon. Only for units with five stars.</summary>
    void ShowRays()
    {
        if (!isRarest || rays.Object.ActiveSelf) return;
        rays.Object.ActiveSelf = true;
        rays.Transform.LocalScale = new Vector3(RaysStartScale);
        rays.Transform.ScaleTo(1, RaysSeconds).With(Ease.OutBack);
        flash.Alpha = 1;
        flash.FadeTo(0, FlashSeconds);
        AudioController.Instance?.PlaySE(bloomSound);
    }

    void OpenEyes()
    {
        if (hasClosedEyes) body.Face?.OpenEyes();
        hasClosedEyes = false;
    }

    IEnumerator Speak(GetSabrelData unit)
    {
        var line = unit.TalkLine.loadContent?.FirstOrDefault();
        var face = body.Face;
        Action silence = () => face.OrNull()?.Speak(false);
        talk.Object.ActiveSelf = true;
        talk.ResetUI();
        talk.SetContentFieldActive(true);
        face?.Speak(true);
        if (line is null) AudioController.Instance?.PlayVoice(usualVoice, silence, bStopOthers: true, bCanbebreak: true);
        else unit.TalkLine.PlayVoice(silence, bStopOthers: true, bCanbebreak: true);

        isTapped = false;
        talk.PlayParagraphs(line ?? Tools.GetSystemText(SystemText.SpoilDefaultShowSBTalk), static () => { });
        yield return Wait.Until(() => isTapped || skipsAnimations || !talk.m_isPlaying);
        talk.RevealAllContent();
        talk.SetNextHintActive(true);
        (isTapped, isTextComplete) = (false, true);
        yield return Wait.Until(() => isTapped);
    }

    /// <summary>Runs an animation until it ends or the player taps.</summary>
    /// <param name="secondsUntilTaps">Taps are ignored for this time, in seconds, so that a double tap does not skip the animation.</param>
    IEnumerator RunUntilTap(IEnumerator steps, float secondsUntilTaps = 0)
    {
        var begin = Clock.Time;
        isTapped = false;
        var running = this.StartRoutine(steps);
        yield return Wait.Until(() =>
        {
            if (Clock.Time - begin < secondsUntilTaps) isTapped = false;
            return isTapped || skipsAnimations || !running.IsRunning;
        });
        running.Stop();
    }

    static (float Gate, float Star, float Name, float Letter) GetPauses(GetSabrelData unit)
        => pauses[Math.Clamp(unit.preset.rarity - 3, 0, pauses.Length - 1)];
}
