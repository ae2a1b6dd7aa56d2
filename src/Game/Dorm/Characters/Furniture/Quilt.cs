namespace Kelto.DormScene.Items;

/// <summary>Lies over whoever is in a movement on a bed, and rises and sinks as she breathes. Nobody sees it else.</summary>
public sealed class Quilt : Component
{
    /// <summary>How long it takes to draw it up, and a breath.</summary>
    const float DrawSeconds = 0.6f, BreathSeconds = 5;

    [Authored] public InteractPoint place = null!;
    [Authored] public string movement = "";

    float drawn;

    MeshRenderer Cloth => field ??= Object.Get<MeshRenderer>()!;

    protected override void OnCreated() => Cloth.Enabled = false;

    protected override void OnUpdate()
    {
        var isCovering = place.User is { } sleeper && sleeper.IsPlayingAnimation(movement);
        if (!isCovering && drawn == 0) return;
        drawn = Math.Clamp(drawn + (isCovering ? 1 : -1) * Clock.Delta / DrawSeconds, 0, 1);
        Cloth.Enabled = drawn > 0;
        var breath = 1 + 0.035f * MathF.Sin(Clock.Time * MathF.Tau / BreathSeconds);
        Transform.LocalScale = new Vector3(1, MathF.Max(Ease.OutQuad.At(drawn) * breath, 0.01f), 1);
    }
}
