namespace Kelto.BattleScene;

/// <summary>
/// Animates a line in step with the particles on the same object. The line takes its colour, width and speed from them. Nothing in the game uses it.
/// </summary>
public sealed class FormationLineParticleSystem : Component
{
    [Authored] public float initLineWidth = 0.25f, lineSpeed = 3;

    ParticleSystem lineParticleSystem = null!;
    LineRenderer formationLineRenderer = null!;

    protected override void OnCreated() => (lineParticleSystem, formationLineRenderer) = (Get<ParticleSystem>()!, Get<LineRenderer>()!);

    protected override void OnUpdate()
    {
        formationLineRenderer.Enabled = lineParticleSystem.IsEmitting;
        var fraction = lineParticleSystem.Time / lineParticleSystem.Lifetime.Max;
        if (!lineParticleSystem.Loops && fraction >= 1 || formationLineRenderer.SharedMaterial is not { } material) return;
        var (first, second) = (Read(lineParticleSystem.CustomData1), Read(lineParticleSystem.CustomData2));
        material.Set("_ParticleSystemColor", lineParticleSystem.StartColor.At(fraction) * lineParticleSystem.ColorOverLife.At(fraction));
        material.Set("_CustomData1", first with { X = 0, Y = first.Y * lineSpeed });
        material.Set("_CustomData2", second);
        formationLineRenderer.WidthMultiplier = first.X * initLineWidth;

        Vector4 Read(Graph[] curves)
            => curves is [var x, var y, var z, var w] ? new(x.At(fraction), y.At(fraction), z.At(fraction), w.At(fraction)) : Vector4.One;
    }
}
