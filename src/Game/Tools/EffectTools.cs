using System.Collections;

namespace Kelto;

/// <summary>Small helpers for effects, and for signs that follow something in the world.</summary>
public static class EffectTools
{
    /// <summary>What a model is called below the holder that keeps it in a canvas.</summary>
    public const string ModelInCanvas = "Model";

    // Towards the camera, and interface units for each unit of a model.
    const float DepthInCanvas = -200, ScaleInCanvas = 100;

    extension(Tools)
    {
        /// <summary>Lets a model stand among the things of a canvas.</summary>
        public static async Task<SceneObject> Create3DObjectToUGUI(SceneObject uGUIObjectParent, SceneObject threeDObject, Vector3 threeDObjectEulerRotate, Vector2 screenPos)
        {
            var template = await AddressableTools.LoadAssetAsync<SceneObject>("3DTo2DObject.prefab")
                ?? throw new InvalidOperationException("There is no holder for models in a canvas.");
            var holder = template.Copy(uGUIObjectParent);
            (holder.Transform.LocalPosition, holder.Transform.LocalScale) = (new Vector3(screenPos, DepthInCanvas), new Vector3(ScaleInCanvas));
            threeDObject.Name = ModelInCanvas;
            threeDObject.SetLayer(0);
            threeDObject.Transform.SetParent(holder.Transform, keepWorld: false);
            threeDObject.Transform.Turn(threeDObjectEulerRotate);
            return holder;
        }

        /// <summary>Plays an effect for so long, lets it fade, and gives it back to its pool.</summary>
        public static void SetParticleLiftTime(SceneObject? effect, float lifeTime)
        {
            if (effect.OrNull()?.GetBelow<ParticleSystem>() is { } particles) Routines.Start(Live(effect!, particles, lifeTime));
        }

        /// <summary>Shows something for so long.</summary>
        public static void SetObjectLifeTime(SceneObject obj, float lifeTime) => Routines.Start(Show(obj, lifeTime));

        /// <summary>Lets an effect fade.</summary>
        public static void StopEmittingParticle(SceneObject? effect) => effect.OrNull()?.GetBelow<ParticleSystem>()?.Stop();

        /// <summary>Where something in the world is seen on a canvas, in the space of a rectangle there.</summary>
        public static Vector3 WorldToScreenPoint(Camera mainCamera, Camera? uiCam, RectTransform canvasRectTrans, Vector3 worldPosition)
        {
            var pixel = mainCamera.WorldToScreen(worldPosition);
            return uiCam is not null && canvasRectTrans.ScreenToLocal(new Vector2(pixel.X, pixel.Y), uiCam) is { } place ? new Vector3(place, 0) : Vector3.Zero;
        }

        /// <summary>How large a sign in the world has to be drawn to look as it does at a distance.</summary>
        public static float GetUICameraScaleFormDistance(Camera mainCamera, Vector3 worldPosition, float referenceDistance)
            => referenceDistance <= 0 ? 1 : referenceDistance / Tools.GetDistanceToMainCamera(mainCamera, worldPosition);

        public static float GetDistanceToMainCamera(Camera mainCamera, Vector3 worldPosition)
            => Vector3.Distance(mainCamera.Transform.Position, worldPosition);
    }

    static IEnumerator Show(SceneObject shown, float seconds)
    {
        shown.ActiveSelf = true;
        yield return Wait.Seconds(seconds);
        shown.OrNull()?.ActiveSelf = false;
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
