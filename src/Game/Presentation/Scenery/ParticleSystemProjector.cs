namespace Kelto;

/// <summary>Gives an image that is projected onto the ground the color of its parent particle system, and hides the image when the particles end.</summary>
public sealed class ParticleSystemProjector : Component
{
    ParticleSystem? parentParticleSystem;
    Projector? projector;

    protected override void OnCreated() => (parentParticleSystem, projector) = (Object.Parent?.Get<ParticleSystem>(), Get<Projector>());

    protected override void OnEnabled() => projector?.Enabled = true;

    protected override void OnUpdate()
    {
        if (!parentParticleSystem.Exists() || !projector.Exists()) return;
        var age = parentParticleSystem.Time / parentParticleSystem.Lifetime.Max;
        if (!parentParticleSystem.Loops && age >= 1) projector.Enabled = false;
        else projector.Material?.Set("_MainColor", parentParticleSystem.StartColor.At(age) * parentParticleSystem.ColorOverLife.At(age));
    }
}
