namespace Kelto.DormScene.Items;

/// <summary>Quilt that covers a character during an animation on a bed, and moves with its breath. It is hidden at other times.</summary>
public sealed class Quilt : Component
{
    /// <summary>Time until the quilt covers the character, in seconds.</summary>
    const float CoverDuration = 0.6f;

    /// <summary>Duration of a breath, in seconds.</summary>
    const float BreathDuration = 5;

    [Authored] public InteractPoint place = null!;
    [Authored] public string movement = "";

    float coverProgress;

    MeshRenderer Cloth => field ??= Object.Get<MeshRenderer>()!;

    protected override void OnCreated() => Cloth.Enabled = false;

    protected override void OnUpdate()
    {
        var isCovering = place.User is { } sleeper && sleeper.IsPlayingAnimation(movement);
        if (!isCovering && coverProgress == 0) return;
        coverProgress = Math.Clamp(coverProgress + (isCovering ? 1 : -1) * Clock.Delta / CoverDuration, 0, 1);
        Cloth.Enabled = coverProgress > 0;
        var breath = 1 + 0.035f * MathF.Sin(Clock.Time * MathF.Tau / BreathDuration);
        Transform.LocalScale = new Vector3(1, MathF.Max(Ease.OutQuad.At(coverProgress) * breath, 0.01f), 1);
    }
}
