using System.Collections;

namespace Kelto;

/// <summary>Helpers for particle effects, and for UI elements that follow objects in the scene.</summary>
public static class EffectTools
{
    /// <summary>Name of the object with the 3D model that <see cref="Create3DObjectToUGUI"/> places in a canvas.</summary>
    public const string ModelInCanvas = "Model";

    // Z position of a 3D model in a canvas, in UI units. Negative values are in front of the canvas.
    const float DepthInCanvas = -200;

    // Scale of a 3D model in a canvas: one world unit of the model has this size in UI units.
    const float ScaleInCanvas = 100;

    extension(Tools)
    {
        /// <summary>Places a 3D model in a canvas. Returns its container.</summary>
        public static async Task<SceneObject> Create3DObjectToUGUI(SceneObject uGUIObjectParent, SceneObject threeDObject, Vector3 threeDObjectEulerRotate, Vector2 screenPos)
        {
            var template = await AddressableTools.LoadAssetAsync<SceneObject>("3DTo2DObject.prefab")
                ?? throw new InvalidOperationException("3DTo2DObject.prefab is missing in the content. Bake the content again.");
            var holder = template.Copy(uGUIObjectParent);
            (holder.Transform.LocalPosition, holder.Transform.LocalScale) = (new Vector3(screenPos, DepthInCanvas), new Vector3(ScaleInCanvas));
            threeDObject.Name = ModelInCanvas;
            threeDObject.SetLayer(0);
            threeDObject.Transform.SetParent(holder.Transform, keepWorld: false);
            threeDObject.Transform.Turn(threeDObjectEulerRotate);
            return holder;
        }

        /// <summary>Plays a particle effect for a limited time. After that, its particles fade, and the object is disabled.</summary>
        /// <param name="lifeTime">Time until the particles fade, in seconds.</param>
        public static void SetParticleLiftTime(SceneObject? effect, float lifeTime)
        {
            if (effect.OrNull()?.GetBelow<ParticleSystem>() is { } particles) Routines.Start(PlayEffect(effect!, particles, lifeTime));
        }

        /// <summary>Shows an object for a limited time.</summary>
        /// <param name="lifeTime">Time for which the object is visible, in seconds.</param>
        public static void SetObjectLifeTime(SceneObject obj, float lifeTime) => Routines.Start(Show(obj, lifeTime));

        /// <summary>Stops creating new particles. The existing ones fade.</summary>
        public static void StopEmittingParticle(SceneObject? effect) => effect.OrNull()?.GetBelow<ParticleSystem>()?.Stop();

        /// <summary>Converts a position in the scene to the local coordinates of a UI element.</summary>
        public static Vector3 WorldToScreenPoint(Camera mainCamera, Camera? uiCam, RectTransform canvasRectTrans, Vector3 worldPosition)
        {
            var pixel = mainCamera.WorldToScreen(worldPosition);
            return uiCam is not null && canvasRectTrans.ScreenToLocal(new Vector2(pixel.X, pixel.Y), uiCam) is { } localPosition ? new Vector3(localPosition, 0) : Vector3.Zero;
        }

        /// <summary>
        /// Returns the scale for a UI element that is displayed above an object in the scene. The scale is 1 at the reference distance from the camera, and
        /// smaller farther away.
        /// </summary>
        /// <param name="referenceDistance">In world units; 0 for a scale of 1 at every distance.</param>
        public static float GetUICameraScaleFormDistance(Camera mainCamera, Vector3 worldPosition, float referenceDistance)
            => referenceDistance <= 0 ? 1 : referenceDistance / Tools.GetDistanceToMainCamera(mainCamera, worldPosition);

        public static float GetDistanceToMainCamera(Camera mainCamera, Vector3 worldPosition)
            => Vector3.Distance(mainCamera.Transform.Position, worldPosition);
    }

    static IEnumerator Show(SceneObject visibleObject, float seconds)
    {
        visibleObject.ActiveSelf = true;
        yield return Wait.Seconds(seconds);
        visibleObject.OrNull()?.ActiveSelf = false;
    }

    static IEnumerator PlayEffect(SceneObject effect, ParticleSystem particles, float lifeTime)
    {
        particles.Play();
        yield return Wait.Seconds(lifeTime);
        particles.OrNull()?.Stop();
        yield return Wait.Until(() => particles.OrNull() is not { IsPlaying: true });
        effect.OrNull()?.ActiveSelf = false;
    }
}
