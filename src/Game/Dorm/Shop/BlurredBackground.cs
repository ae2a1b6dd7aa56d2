namespace Kelto.DormScene;

/// <summary>Shows a blurred image of the room as the background of a full-screen UI. The image is rendered once, when the screen opens.</summary>
public sealed class BlurredBackground : Component
{
    /// <summary>Size of the image, in pixels. It is so small that everything in it is blurred.</summary>
    const int Width = 64, Height = 36;

    readonly RenderTexture room = new("BlurredBackground", Width, Height);

    protected override void OnEnabled()
    {
        var eye = Camera.Main!;
        eye.Target = room;
        eye.Draw();
        eye.Target = null;
        Get<RawImage>()!.Picture = room;
    }

    protected override void OnDestroyed() => room.Destroy();
}
