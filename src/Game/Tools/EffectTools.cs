using System.Collections;

namespace Kelto;

public static class EffectTools
{
    extension(Tools)
    {
        /// <summary>Plays an effect for so long, lets it fade, and gives it back to its pool.</summary>
        public static void SetParticleLiftTime(SceneObject? effect, float lifeTime)
        {
            if (effect.OrNull()?.GetBelow<ParticleSystem>() is { } particles) Routines.Start(Live(effect!, particles, lifeTime));
        }
    }

    static IEnumerator Live(SceneObject effect, ParticleSystem particles, float lifeTime)
    {
        particles.Play();
        yield return Wait.Seconds(lifeTime);
        particles.OrNull()?.Stop();
        yield return Wait.Until(() => particles.OrNull() is not { IsPlaying: true });
        effect.OrNull()?.ActiveSelf = false;
    }
}
