namespace Kelto;

/// <summary>The living picture of a unit on a screen.</summary>
public sealed class SpineObj : Component
{
    public Puppet skeletionAnimation => field ??= GetBelow<Puppet>()!;

    /// <summary>What draws it into its image; null where it is drawn directly.</summary>
    public Camera? spineCamera { get; internal set; }

    /// <summary>The image with a light of its own in which it draws her.</summary>
    internal RawImage? shownBy { get; set; }

    public void SetSortOrder(int i_order)
    {
        foreach (var renderer in GetAllBelow<PuppetRenderer>()) (renderer.SortingLayer, renderer.Order) = ("UI", i_order);
    }

    public void SetSkeletonColor(Color color) => skeletionAnimation.Color = color;

    public void SetSkeletonAlpha(float i_alpha) => skeletionAnimation.Alpha = i_alpha;

    /// <summary>Where her eyes are, as seen from a place.</summary>
    public Vector3 EyesFrom(Transform place)
    {
        var eyes = GetAllBelow<PuppetPart>(withInactive: true).First(static part => part.Object.Name == "eyes-open");
        return place.ToLocal(eyes.Transform.ToWorld(new Vector3(eyes.Offset, 0)));
    }

    /// <summary>Turns all of her, who is drawn as she faces the left.</summary>
    public void Face(bool right, float seconds)
    {
        var scale = Transform.LocalScale;
        scale.X = MathF.Abs(scale.Y) * (right ? -1 : 1);
        if (seconds > 0) Transform.ScaleTo(scale, seconds).With(Ease.OutCubic).Then(LightFace);
        else
        {
            Transform.LocalScale = scale;
            LightFace();
        }
    }

    /// <summary>The light in which an image shows her is kinder to her face, and so has to know where that is.</summary>
    public void LightFace()
    {
        if (shownBy?.Material is not { } light) return;
        var size = shownBy.Rect.Size;
        var eyes = EyesFrom(spineCamera!.Transform) * spineCamera.Transform.WorldScale.Y / (2 * spineCamera.OrthographicSize) * size.Y;
        light.Set("_Face", new Vector4(0.5f + eyes.X / size.X, 0.5f - eyes.Y / size.Y, 0, 0));
    }

    public void Release()
    {
        spineCamera.OrNull()?.Object.Destroy();
        Object.Destroy();
    }
}
