namespace Kelto;

/// <summary>Animated portrait of a unit on a screen.</summary>
public sealed class SpineObj : Component
{
    public Puppet skeletionAnimation => field ??= GetBelow<Puppet>()!;

    /// <summary>Camera that renders the portrait into a texture; null if the portrait is rendered directly on the screen.</summary>
    public Camera? spineCamera { get; internal set; }

    /// <summary>Image that displays the texture of the portrait and adds lighting. Null if the portrait has no lighting of its own.</summary>
    internal RawImage? litImage { get; set; }

    public void SetSortOrder(int i_order)
    {
        foreach (var renderer in GetAllBelow<PuppetRenderer>()) (renderer.SortingLayer, renderer.Order) = ("UI", i_order);
    }

    public void SetSkeletonColor(Color color) => skeletionAnimation.Color = color;

    public void SetSkeletonAlpha(float i_alpha) => skeletionAnimation.Alpha = i_alpha;

    /// <summary>Returns the position of the eyes in the local coordinates of another object.</summary>
    public Vector3 GetEyePosition(Transform target)
    {
        var eyes = GetAllBelow<PuppetPart>(withInactive: true).First(static part => part.Object.Name == "eyes-open");
        return target.ToLocal(eyes.Transform.ToWorld(new Vector3(eyes.Offset, 0)));
    }

    /// <summary>Flips the portrait, which faces left by default.</summary>
    /// <param name="seconds">Duration of the animation; 0 to flip at once.</param>
    public void Face(bool toRight, float seconds)
    {
        var scale = Transform.LocalScale;
        scale.X = MathF.Abs(scale.Y) * (toRight ? -1 : 1);
        if (seconds > 0) Transform.ScaleTo(scale, seconds).With(Ease.OutCubic).Then(UpdateFaceLight);
        else
        {
            Transform.LocalScale = scale;
            UpdateFaceLight();
        }
    }

    /// <summary>Tells the lighting material where the face is, because the face is lit more softly.</summary>
    public void UpdateFaceLight()
    {
        if (litImage?.Material is not { } light) return;
        var size = litImage.Rect.Size;
        var eyes = GetEyePosition(spineCamera!.Transform) * spineCamera.Transform.WorldScale.Y / (2 * spineCamera.OrthographicSize) * size.Y;
        light.Set("_Face", new Vector4(0.5f + eyes.X / size.X, 0.5f - eyes.Y / size.Y, 0, 0));
    }

    public void Release()
    {
        spineCamera.OrNull()?.Object.Destroy();
        Object.Destroy();
    }
}
