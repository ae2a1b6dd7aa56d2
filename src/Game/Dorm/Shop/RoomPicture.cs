namespace Kelto.DormScene;

/// <summary>Renders a furnished room as an image. The room is a template that contains its own camera.</summary>
public sealed class RoomPicture : Component
{
    /// <summary>Position at which the template is rendered. It must be far from the player's room.</summary>
    static readonly Vector3 place = new(0, 2000, 0);

    [Authored] public RawImage picture = null!;

    readonly LatestLoad latest = new();
    readonly RenderTexture target = new("RoomPicture", 1280, 720);
    string shown = "";

    public void Show(string key)
    {
        if (key == shown) return;
        shown = key;
        latest.Run(AddressableTools.LoadAssetAsync<SceneObject>(key), template => Render(template!).Forget()).Forget();
    }

    protected override void OnDestroyed()
    {
        latest.Cancel();
        target.Destroy();
    }

    /// <summary>Renders the template once, because nothing in it moves.</summary>
    async Task Render(SceneObject template)
    {
        var room = template.Copy();
        Object.Scene!.Add(room);
        room.Transform.Position = place;
        foreach (var shape in room.GetAllBelow<Renderer>()) shape.CastsShadows = false;
        await MainThread.NextFrame();
        if (room == null) return;
        var lens = room.GetBelow<Camera>()!;
        (lens.Target, lens.GlobalOverrides) = (target, FigureStage.Light);
        lens.Draw();
        picture.Picture = target;
        room.Destroy();
    }
}
