namespace Kelto.DormScene;

/// <summary>Shows a furnished room, which is a template with a camera of its own, as a picture.</summary>
public sealed class RoomPicture : Component
{
    /// <summary>Far from the room that the player is in.</summary>
    static readonly Vector3 place = new(0, 2000, 0);

    [Authored] public RawImage picture = null!;

    readonly Latest latest = new();
    readonly RenderTexture target = new("RoomPicture", 1280, 720);
    string shown = "";

    public void Show(string key)
    {
        if (key == shown) return;
        shown = key;
        latest.Take(AddressableTools.LoadAssetAsync<SceneObject>(key), template => Draw(template!).Forget()).Forget();
    }

    protected override void OnDestroyed()
    {
        latest.Drop();
        target.Destroy();
    }

    /// <summary>Nothing moves in it, so it is drawn once.</summary>
    async Task Draw(SceneObject template)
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
