namespace Kelto.DormScene;

/// <summary>Lets the room be guessed behind a screen that covers it, as it stood when that was opened.</summary>
public sealed class RoomBehind : Component
{
    /// <summary>So small that nothing in it is sharp.</summary>
    const int Width = 64, Height = 36;

    readonly RenderTexture room = new("RoomBehind", Width, Height);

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
