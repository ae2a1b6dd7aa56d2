namespace Kelto.BattleScene;

/// <summary>
/// Darkens the sky during an ultimate, and for a moment after a critical hit. The hit lights up the scene in the colour of its effect.
/// This object stays in front of the camera, together with its children. All panels are hidden until the daylight returns, except for the results of the hit.
/// </summary>
public sealed class Nightfall : Component
{
    const float FallTime = 0.25f, LiftTime = 0.8f;

    /// <summary>Duration of the coloured flash at the hit, in seconds of real time.</summary>
    const float FlashTime = 0.07f;

    /// <summary>Strength of the flash in the sky, as a fraction (0 to 1).</summary>
    const float FlashStrength = 0.85f;

    /// <summary>Duration of the light after the flash, in seconds.</summary>
    const float GlareTime = 0.7f;

    /// <summary>Strength of the light directly after the flash, as a fraction (0 to 1). It then fades out.</summary>
    const float GlareStrength = 0.16f;

    /// <summary>Height of the lamp that lights up the scene at the hit, measured from the target, in world units.</summary>
    const float LampHeight = 2.4f;

    /// <summary>Distance that the light of the lamp reaches, in world units.</summary>
    const float LampRange = 9;

    /// <summary>Brightness of the lamp at the moment of the hit, as a factor; 1 is daylight.</summary>
    const float LampStrength = 0.9f;

    /// <summary>
    /// Height of the tallest object in front of the camera, in world units. The objects sink into the ground by this distance before the daylight returns.
    /// </summary>
    const float SinkDistance = 7;

    /// <summary>Colour of the upper sky. Its opacity is the strength of the darkness.</summary>
    [Authored] public Color Above { get; set; }

    /// <summary>Colour of the sky at the horizon. Its opacity is the strength of the darkness.</summary>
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

    /// <summary>Darkens the sky for an ultimate. Returns null if the effect contains no <see cref="Nightfall"/>.</summary>
    public static Nightfall? Darken(SceneObject? effect)
    {
        if (effect is not null) AudioController.Instance?.PlaySE("nightfall").Forget();
        return Begin(effect);
    }

    /// <summary>Darkens the sky at once and lights up the target of a critical hit. Returns null if the effect contains no <see cref="Nightfall"/>.</summary>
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

    /// <summary>Lights up the scene at the moment of the hit.</summary>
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
