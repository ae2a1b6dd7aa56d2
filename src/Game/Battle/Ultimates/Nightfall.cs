namespace Kelto.BattleScene;

/// <summary>While an ultimate falls, its surroundings are dark and have the colour of its idea. What it holds stands before whoever looks on, wherever she turns.</summary>
public sealed class Nightfall : Component
{
    const float FallTime = 0.25f, LiftTime = 0.5f;

    /// <summary>So far sinks into the ground what it holds.</summary>
    const float Tallest = 7;

    /// <summary>The light there; the opacity is how much of the day it takes away.</summary>
    [Authored] public Color Above { get; set; }

    /// <inheritdoc cref="Above"/>
    [Authored] public Color Horizon { get; set; }

    Sky sky = null!;
    float depth;
    bool isLifting;

    /// <summary>Lets that fall which belongs to the effect of an ultimate.</summary>
    public static Nightfall? Fall(SceneObject? effect)
    {
        if (effect?.GetBelow<Nightfall>(withInactive: true) is not { } own) return null;
        // With the battle it ends at once.
        var copy = own.Object.Copy(BattleManager.GetInstance()!.Object);
        copy.ActiveSelf = true;
        return copy.Get<Nightfall>();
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
        Show();
    }

    protected override void OnLateUpdate()
    {
        depth = Math.Clamp(depth + Clock.Delta / (isLifting ? -LiftTime : FallTime), 0, 1);
        Show();
        if (isLifting && depth == 0) Object.Destroy();
    }

    void Show()
    {
        (sky.Top, sky.Low) = (Color.Mix(Color.Clear, Above, depth), Color.Mix(Color.Clear, Horizon, depth));
        var eye = Core.GetSystem<BattleCameraSystem>()!.MainCamera.Transform;
        (Transform.Position, Transform.Rotation) = (eye.Position with { Y = isLifting ? (depth - 1) * Tallest : 0 }, Angles.Looking(eye.Forward with { Y = 0 }));
    }
}
