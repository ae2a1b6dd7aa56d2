namespace Kelto;

/// <summary>Small helpers for effects and for signs that follow something in the world.</summary>
public static class EffectTools
{
    extension(Tools)
    {
        /// <summary>Shows an object for some time.</summary>
        public static void SetObjectLifeTime(SceneObject obj, float lifeTime)
        {
            obj.ActiveSelf = true;
            Routines.Start(After(lifeTime, () => obj.OrNull()?.ActiveSelf = false));
        }

        /// <summary>Lets an effect play for some time and go out. Then it is given back to its pool.</summary>
        public static void SetParticleLiftTime(SceneObject? effect, float lifeTime)
        {
            if (effect.OrNull()?.GetBelow<ParticleSystem>() is not { } particles) return;
            particles.Play();
            Routines.Start(After(lifeTime, () =>
            {
                Tools.StopEmittingParticle(effect);
                effect.OrNull()?.ActiveSelf = false;
            }));
        }

        /// <summary>What is in the air still plays out.</summary>
        public static void StopEmittingParticle(SceneObject? effect) => effect.OrNull()?.GetBelow<ParticleSystem>()?.Stop();

        /// <summary>Where something in the world is seen on a canvas, in the space of a rectangle there.</summary>
        public static Vector3 WorldToScreenPoint(Camera mainCamera, Camera? uiCam, RectTransform canvasRectTrans, Vector3 worldPosition)
        {
            var pixel = mainCamera.WorldToScreen(worldPosition);
            return uiCam is not null && canvasRectTrans.FromScreen(new Vector2(pixel.X, pixel.Y), uiCam) is { } place ? new Vector3(place, 0) : Vector3.Zero;
        }

        /// <summary>How large a sign in the world has to be drawn to look as large as at a distance.</summary>
        public static float GetUICameraScaleFormDistance(Camera mainCamera, Vector3 worldPosition, float referenceDistance)
            => referenceDistance <= 0 ? 1 : referenceDistance / Tools.GetDistanceToMainCamera(mainCamera, worldPosition);

        public static float GetDistanceToMainCamera(Camera mainCamera, Vector3 worldPosition) => Vector3.Distance(mainCamera.Transform.Position, worldPosition);
    }

    static System.Collections.IEnumerator After(float seconds, Action action)
    {
        yield return Wait.Seconds(seconds);
        action();
    }
}
