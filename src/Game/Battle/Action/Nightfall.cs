namespace Kelto.BattleScene;

/// <summary>
/// Darkens the sky during an ultimate, and for a moment after a critical hit. The hit then lights up the scene in the colour of its effect.
/// The panels are hidden while the sky is dark, except for the results of the hit. This object moves with the camera, so that its decorations, such as a stage
/// curtain, stay visible.
/// </summary>
public sealed class Nightfall : Component
{
    const float FallTime = 0.25f, LiftTime = 0.8f;

    /// <summary>
    /// At the moment of the hit, the dark sky flashes in the colour of the effect. This is the duration of the flash, in seconds of real time.
    /// </summary>
    const float FlashTime = 0.07f;

    /// <summary>
    /// At the moment of the hit, the dark sky flashes in the colour of the effect. This is how much of the sky's own colour the flash replaces, as a fraction
    /// (0 to 1).
    /// </summary>
    const float FlashStrength = 0.85f;

    /// <summary>After the flash of a hit, a weaker light remains and fades out. This is its duration, in seconds.</summary>
    const float GlareTime = 0.7f;

    /// <summary>After the flash of a hit, a weaker light remains in the sky and fades out. This is its strength at the start, as a fraction (0 to 1).</summary>
    const float GlareStrength = 0.16f;

    /// <summary>
    /// A lamp above the target lights up the dark scene at the moment of the hit. This is its height above the target's feet, in world units.
    /// </summary>
    const float LampHeight = 2.4f;

    /// <summary>
    /// A lamp above the target lights up the dark scene at the moment of the hit. This is the distance that its light reaches, in world units.
    /// </summary>
    const float LampRange = 9;

    /// <summary>
    /// A lamp above the target lights up the dark scene at the moment of the hit. This is its brightness at the start, as a factor; 1 is daylight.
    /// </summary>
    const float LampStrength = 0.9f;

    /// <summary>
    /// The dark background can contain decorations, such as a stage curtain. They sink into the ground before the daylight returns. This is the distance by
    /// which they sink, in world units. It must be at least the height of the tallest decoration, so that nothing remains visible.
    /// </summary>
    const float SinkDistance = 7;

    /// <summary>Colour of the upper part of the dark sky. The higher its opacity, the less daylight is left.</summary>
    [Authored] public Color Above { get; set; }

    /// <summary>Colour of the dark sky at the horizon. The higher its opacity, the less daylight is left.</summary>
    [Authored] public Color Horizon { get; set; }

    Sky sky = null!;
    Group[] panels = [];
    Light? lamp;
    Vector3 lampPosition;
    Color flashColor;
    float progress, glare, flashTime = float.NegativeInfinity;
    bool isLifting;

    bool IsFlashing => Clock.UnscaledTime - flashTime < FlashTime;

    float Darkness => isLifting ? MathF.Min(progress * 2, 1) : progress;

    /// <summary>Darkens the sky for an ultimate. Returns null if the template of the effect contains no dark sky.</summary>
    public static Nightfall? Darken(SceneObject? effect)
    {
        if (effect is not null) AudioController.Instance?.PlaySE("nightfall").Forget();
        return Begin(effect);
    }

    /// <summary>Darkens the sky at once and lights up the target of a critical hit. Returns null if the template of the effect contains no dark sky.</summary>
    public static Nightfall? Flash(SceneObject? effect, Character unit)
    {
        var night = Begin(effect);
        night?.progress = 1;
        night?.LightUp(unit);
        return night;
    }

    static Nightfall? Begin(SceneObject? effect)
    {
        // Do nothing in the editors. They also play these effects, but have no camera system.
        if (Core.GetSystem<BattleCameraSystem>() is null || effect?.GetBelow<Nightfall>(withInactive: true) is not { } own) return null;
        // Make the copy a child of the battle, so that it is destroyed with the battle.
        var copy = own.Object.Copy(BattleManager.GetInstance()!.Object);
        var night = copy.Get<Nightfall>()!;
        night.flashColor = effect.Get<ParticleSystem>()?.StartColor.At(0) ?? own.Horizon;
        copy.ActiveSelf = true;
        return night;
    }

    /// <summary>Lights up the dark scene with a flash and a lamp above the target, at the moment when the target is hit.</summary>
    public void LightUp(Character unit)
    {
        (glare, flashTime) = (1, Clock.UnscaledTime);
        (lampPosition, lamp) = (unit.model!.Transform.Position + Vector3.UnitY * LampHeight, new SceneObject("Lamp", Object).Add<Light>());
        (lamp.Kind, lamp.Color, lamp.Range) = (LightKind.Lamp, flashColor, LampRange);
    }

    /// <summary>Brings back the daylight, then destroys this object.</summary>
    public void EndNight()
    {
        isLifting = true;
        foreach (var system in Object.GetAllBelow<ParticleSystem>()) system.Stop();
    }

    protected override void OnEnabled()
    {
        sky = Object.Get<Sky>()!;
        panels = [.. from panel in BattleManager.GetInstance()!.uiCanvasControl!.Transform.Children where panel.Name != "GetUtilityUI" select panel.Object.GetOrAdd<Group>()];
        Show();
    }

    protected override void OnDisabled() => ShowPanels(1);

    protected override void OnLateUpdate()
    {
        progress = Math.Clamp(progress + Clock.Delta / (isLifting ? -LiftTime : FallTime), 0, 1);
        glare = MathF.Max(glare - Clock.Delta / GlareTime, 0);
        Show();
        if (isLifting && progress == 0) Object.Destroy();
    }

    void Show()
    {
        (sky.Top, sky.Low) = (GetSkyColor(Above, 0.6f), GetSkyColor(Horizon, 1));
        lamp?.Intensity = IsFlashing ? 0 : glare * LampStrength;
        ShowPanels(isLifting ? 1 - progress * 2 : 0);
        var cameraTransform = Core.GetSystem<BattleCameraSystem>()!.MainCamera.Transform;
        (Transform.Position, Transform.Rotation) = (cameraTransform.Position with { Y = isLifting ? (progress - 1) * 2 * SinkDistance : 0 },
            Angles.LookRotation(cameraTransform.Forward with { Y = 0 }));
        lamp?.Transform.Position = lampPosition;
    }

    Color GetSkyColor(Color dark, float fraction)
    {
        var lit = IsFlashing ? Color.Mix(dark, flashColor * flashColor, FlashStrength * fraction) : Color.Mix(dark, flashColor with { A = dark.A }, glare * GlareStrength * fraction);
        return Color.Mix(Color.Clear, lit, Darkness);
    }

    void ShowPanels(float fraction)
    {
        foreach (var panel in panels)
            if (!panel.IsDestroyed) (panel.Alpha, panel.Interactable) = (fraction, fraction > 0);
    }
}
