namespace Kelto.BattleScene;

/// <summary>
/// While an ultimate falls, and for the moment of a critical blow, its surroundings are dark and have the colour of its idea, and its blow lights them up. What it holds stands before whoever looks on, wherever she turns.
/// Of the battle's panels one sees only what the blow has done, until it is day again.
/// </summary>
public sealed class Nightfall : Component
{
    const float FallTime = 0.25f, LiftTime = 0.8f;

    /// <summary>With the blow its colour, deep and plain, takes the place of the dark for two pictures, however slowly time goes.</summary>
    const float FlashTime = 0.07f, Plainness = 0.85f;

    /// <summary>So long its light lies on everything, and so much of the dark gives way to it.</summary>
    const float GlareTime = 0.7f, Glare = 0.16f;

    /// <summary>Those who stand there are lit from above the blow.</summary>
    const float LampHeight = 2.4f, LampRange = 9, LampStrength = 0.9f;

    /// <summary>So far sinks into the ground what it holds, before the day comes back.</summary>
    const float Tallest = 7;

    /// <summary>The light there; the opacity is how much of the day it takes away.</summary>
    [Authored] public Color Above { get; set; }

    /// <inheritdoc cref="Above"/>
    [Authored] public Color Horizon { get; set; }

    Sky sky = null!;
    Group[] panels = [];
    Light? lamp;
    Vector3 blow;
    Color light;
    float depth, glare, flashed = float.NegativeInfinity;
    bool isLifting;

    bool IsFlashing => Clock.UnscaledTime - flashed < FlashTime;

    float Darkness => isLifting ? MathF.Min(depth * 2, 1) : depth;

    /// <summary>Lets that fall which belongs to the effect of an ultimate.</summary>
    public static Nightfall? Fall(SceneObject? effect)
    {
        if (effect is not null) AudioController.Instance?.PlaySE("nightfall").Forget();
        return Begin(effect);
    }

    /// <summary>It is night at once, with the light of a critical blow, until that has been seen.</summary>
    public static Nightfall? Flash(SceneObject? effect, Character unit)
    {
        var night = Begin(effect);
        night?.depth = 1;
        night?.Flare(unit);
        return night;
    }

    static Nightfall? Begin(SceneObject? effect)
    {
        // In a tool there is no battle round it.
        if (Core.GetSystem<BattleCameraSystem>() is null || effect?.GetBelow<Nightfall>(withInactive: true) is not { } own) return null;
        // With the battle it ends at once.
        var copy = own.Object.Copy(BattleManager.GetInstance()!.Object);
        var night = copy.Get<Nightfall>()!;
        night.light = effect.Get<ParticleSystem>()?.StartColor.At(0) ?? own.Horizon;
        copy.ActiveSelf = true;
        return night;
    }

    /// <summary>The blow has fallen on somebody.</summary>
    public void Flare(Character unit)
    {
        (glare, flashed) = (1, Clock.UnscaledTime);
        (blow, lamp) = (unit.model!.Transform.Position + Vector3.UnitY * LampHeight, new SceneObject("Lamp", Object).Add<Light>());
        (lamp.Kind, lamp.Color, lamp.Range) = (LightKind.Lamp, light, LampRange);
    }

    /// <summary>The day comes back.</summary>
    public void Lift()
    {
        isLifting = true;
        foreach (var system in Object.GetAllBelow<ParticleSystem>()) system.Stop();
    }

    protected override void OnEnabled()
    {
        sky = Object.Get<Sky>()!;
        panels = [.. from panel in BattleManager.GetInstance()!.uiCanvasControl!.Transform.Children where panel.Name != nameof(GetUtilityUI) select panel.Object.GetOrAdd<Group>()];
        Show();
    }

    protected override void OnDisabled() => ShowPanels(1);

    protected override void OnLateUpdate()
    {
        depth = Math.Clamp(depth + Clock.Delta / (isLifting ? -LiftTime : FallTime), 0, 1);
        glare = MathF.Max(glare - Clock.Delta / GlareTime, 0);
        Show();
        if (isLifting && depth == 0) Object.Destroy();
    }

    void Show()
    {
        (sky.Top, sky.Low) = (Lit(Above, 0.6f), Lit(Horizon, 1));
        lamp?.Intensity = IsFlashing ? 0 : glare * LampStrength;
        ShowPanels(isLifting ? 1 - depth * 2 : 0);
        var eye = Core.GetSystem<BattleCameraSystem>()!.MainCamera.Transform;
        (Transform.Position, Transform.Rotation) = (eye.Position with { Y = isLifting ? (depth - 1) * 2 * Tallest : 0 }, Angles.Looking(eye.Forward with { Y = 0 }));
        lamp?.Transform.Position = blow;
    }

    Color Lit(Color dark, float share)
    {
        var lit = IsFlashing ? Color.Mix(dark, light * light, Plainness * share) : Color.Mix(dark, light with { A = dark.A }, glare * Glare * share);
        return Color.Mix(Color.Clear, lit, Darkness);
    }

    void ShowPanels(float share)
    {
        foreach (var panel in panels)
            if (!panel.IsDestroyed) (panel.Alpha, panel.Interactable) = (share, share > 0);
    }
}
