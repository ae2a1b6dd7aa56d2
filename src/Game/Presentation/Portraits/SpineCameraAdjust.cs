namespace Kelto;

/// <summary>Adjusts the camera of an animated portrait, so that its texture has exactly the resolution that the portrait has on the screen.</summary>
public sealed class SpineCameraAdjust : Component
{
    const int MaxPixels = 2048;
    const float Depth = 1;

    RawImage image = null!;
    RenderTexture? texture;
    Vector2 size;
    float m_oriOsize;

    Camera m_cam => field ??= Get<Camera>()!;

    protected override void OnCreated()
    {
        image = Object.Parent!.GetOrAdd<RawImage>();
        image.TakesHits = false;
        m_oriOsize = m_cam.OrthographicSize;
        Adjust();
    }

    protected override void OnLateUpdate() => Adjust();

    protected override void OnDestroyed()
    {
        if (image.Exists() && image.Picture == texture) image.Picture = null;
        texture!.Destroy();
    }

    void Adjust()
    {
        var scale = Transform.WorldScale.Y;
        (m_cam.OrthographicSize, m_cam.Near, m_cam.Far) = (m_oriOsize * scale, -Depth * scale, Depth * scale);

        var canvas = Canvas.Above(Transform)!.Root;
        var pixels = image.Rect.Size * canvas.Scale * scale / canvas.Transform.WorldScale.Y;
        pixels *= MathF.Min(1, MaxPixels / MathF.Max(pixels.X, pixels.Y));
        // Do not create new textures while the size of the portrait is changing.
        var isGrowing = texture is not null && pixels != size;
        size = pixels;
        var (width, height) = (Math.Max((int)pixels.X, 1), Math.Max((int)pixels.Y, 1));
        if (isGrowing || (texture?.Width, texture?.Height) == (width, height)) return;
        texture?.Destroy();
        image.Picture = m_cam.Target = texture = new RenderTexture("renderTexture", width, height) { HasDepth = false, HasMipmaps = true };
    }
}
