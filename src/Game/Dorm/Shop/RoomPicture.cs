namespace Kelto.DormScene;

/// <summary>Renders a furnished room as an image. The room is a template that contains its own camera.</summary>
public sealed class RoomPicture : Component
{
    /// <summary>Position at which the room for the image is rendered. It is far above the player's room, so that neither camera shows the other room.</summary>
    static readonly Vector3 templatePosition = new(0, 2000, 0);

    [Authored] public RawImage picture = null!;

    readonly LatestLoad latestTemplate = new();
    readonly RenderTexture target = new("RoomPicture", 1280, 720);
    string displayedName = "";

    public void Show(string key)
    {
        if (key == displayedName) return;
        displayedName = key;
        latestTemplate.Run(AddressableTools.LoadAssetAsync<SceneObject>(key), template => Render(template!).Forget()).Forget();
    }

    protected override void OnDestroyed()
    {
        latestTemplate.Cancel();
        target.Destroy();
    }

    /// <summary>Renders the template once, because nothing in it moves.</summary>
    async Task Render(SceneObject template)
    {
        var room = template.Copy();
        Object.Scene!.Add(room);
        room.Transform.Position = templatePosition;
        foreach (var shape in room.GetAllBelow<Renderer>()) shape.CastsShadows = false;
        await MainThread.NextFrame();
        if (!room.Exists()) return;
        var roomCamera = room.GetBelow<Camera>()!;
        (roomCamera.Target, roomCamera.GlobalOverrides) = (target, FigureStage.Light);
        roomCamera.Draw();
        picture.Picture = target;
        room.Destroy();
    }
}
