namespace Kelto;

/// <summary>
/// Renders a single model into a texture, for example for a panel. The model is far away from the visible scene and has its own camera and lighting.
/// </summary>
public sealed class FigureStage : Component
{
    const float Height = 1000, Gap = 60, Margin = 1.1f;

    /// <summary>Default angle at which the camera looks down, in degrees.</summary>
    public const float DefaultTilt = 7;

    /// <summary>Lighting for models that are shown in a panel instead of a scene. It is the same for all of them.</summary>
    public static Material Light { get; } = MakeLight();

    Camera stageCamera = null!;
    SceneObject? figure;
    float modelCenter, modelHeight, modelWidth;

    /// <summary>Creates an object that renders one model. It is destroyed together with the scene.</summary>
    public static FigureStage Create(Scene scene)
    {
        var x = Scenes.FindAll<FigureStage>(withInactive: true).Select(static other => other.Transform.Position.X + Gap).DefaultIfEmpty(0).Max();
        var stageObject = new SceneObject("FigureStage");
        scene.Add(stageObject);
        stageObject.Transform.Position = new Vector3(x, Height, 0);
        var stage = stageObject.Add<FigureStage>();
        stage.stageCamera = new SceneObject("Lens", stageObject).Add<Camera>();
        (stage.stageCamera.Order, stage.stageCamera.Background, stage.stageCamera.FieldOfView, stage.stageCamera.Near) = (-1000, Color.Clear, 23, 0.1f);
        (stage.stageCamera.Mask, stage.stageCamera.GlobalOverrides) = (1 << Layers.GetIndex("3DTo2D"), Light);
        return stage;
    }

    /// <summary>Replaces the model that is rendered. With null, nothing is rendered.</summary>
    /// <param name="bounds">Bounds of the model, relative to its position, in world units.</param>
    public void SetModel(SceneObject? newModel, Bounds bounds)
    {
        figure.OrNull()?.DestroyNow();
        figure = newModel;
        (modelCenter, modelHeight) = (bounds.Center.Y, bounds.Size.Y);
        // The model can rotate. Calculate the width that it needs at any angle.
        var (back, front) = (Vector3.Abs(bounds.Min), Vector3.Abs(bounds.Max));
        modelWidth = 2 * new Vector2(MathF.Max(back.X, front.X), MathF.Max(back.Z, front.Z)).Length();
        Object.ActiveSelf = newModel is not null;
        if (newModel is null) return;
        newModel.SetLayer(Layers.GetIndex("3DTo2D"));
        foreach (var shape in newModel.GetAllBelow<Renderer>(withInactive: true)) shape.CastsShadows = false;
        newModel.Transform.SetParent(Transform, keepWorld: false);
        newModel.Transform.LocalPosition = Vector3.Zero;
    }

    /// <summary>Renders the model into a texture. The whole model is visible, even if it rotates.</summary>
    /// <param name="width">Width of the texture, in pixels.</param>
    /// <param name="height">Height of the texture, in pixels.</param>
    /// <param name="tilt">Angle at which the camera looks down, in degrees.</param>
    public Texture Render(int width, int height, float tilt)
    {
        if (stageCamera.Target is not { } picture || (picture.Width, picture.Height) != (width, height))
        {
            stageCamera.Target?.Destroy();
            stageCamera.Target = new RenderTexture("Figure", width, height);
        }
        var visibleHeight = modelHeight + modelWidth * MathF.Sin(float.DegreesToRadians(tilt - DefaultTilt));
        var distance = MathF.Max(visibleHeight, modelWidth / stageCamera.Aspect) * Margin / stageCamera.GetVisibleHeight(1) + modelWidth / 2;
        var view = Angles.ToRotation(new Vector3(tilt, 0, 0));
        stageCamera.Transform.LocalPosition = Vector3.UnitY * modelCenter - Vector3.Transform(Vector3.UnitZ * distance, view);
        (stageCamera.Transform.LocalRotation, stageCamera.Far) = (view, distance + modelWidth);
        return stageCamera.Target;
    }

    protected override void OnDestroyed() => stageCamera.Target?.Destroy();

    static Material MakeLight()
    {
        var light = new Material(Shader.Default, "Figures");
        light.Set("_Sun", new Vector4(0.32f, 0.62f, -0.72f, 0));
        light.Set("_SunColor", Color.Parse("#FFF1DC"));
        light.Set("_Ambient", Color.Parse("#C6B4CE"));
        light.Set("_RimColor", Color.Parse("#9E94CC"));
        light.Set("_Fog", new Vector4(1000, 2000, -100, -200));
        light.Set("_Stage", 0);
        light.Set("_Focus", 0);
        return light;
    }
}
