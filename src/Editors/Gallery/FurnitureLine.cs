/*
 * Lays out copies of the authored pieces from left to right, centred on this object, then puts a
 * name below each. OnCreated places the copies; AddNames goes on once the furniture table is
 * loaded and a frame has passed, and sets HasNames at its end. A piece without a child "Root"
 * counts as part of a room, which decides its width, scale and rotation.
 */
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.Editors;

/// <summary>Shows furniture items side by side with their names. Parts of rooms are scaled down to small models.</summary>
public sealed class FurnitureLine : Component
{
    const float Cell = 0.5f, Gap = 0.35f;

    [Authored] public List<SceneObject> pieces = [];

    /// <summary>Template for the name of each item.</summary>
    [Authored] public Text label = null!;

    public bool HasNames { get; private set; }

    protected override void OnCreated()
    {
        // Starts half the total length to the left. Items 2 and 4 cells wide take 1 + 0.35 + 2 =
        // 3.35, so x starts at -1.675 and the centres are at -1.175 and 0.675.
        var x = -(pieces.Sum(Width) + Gap * (pieces.Count - 1)) / 2;
        foreach (var piece in pieces)
        {
            var (copy, isRoom) = (piece.Copy(Object), piece.Child("Root") is null);
            var isOnWall = piece.Get<BoxCollider>() is { Center.Y: 0 };
            copy.Transform.LocalPosition = new Vector3(x + Width(piece) / 2, isOnWall ? 1.25f : 0, 0);
            copy.Transform.LocalAngles = new Vector3(0, isRoom ? 0 : 180, 0);
            if (isRoom) copy.Transform.LocalScale = new Vector3(Scale(piece));
            // Each part of a room has its own sky, but the scene needs only one.
            foreach (var sky in copy.GetAllBelow<Sky>()) sky.Enabled = false;
            x += Width(piece) + Gap;
        }
        AddNames().Forget();
    }

    async Task AddNames()
    {
        await Task.WhenAll(FurniturePreset.Instance.InitializeAsync(), MainThread.NextFrame());
        var canvas = (RectTransform)label.Transform.Parent!;
        // Pairs by position, so a child that comes before the copies would shift the names.
        foreach (var (piece, shown) in pieces.Zip(Transform.Children))
        {
            var below = Camera.Main!.WorldToScreen(shown.Position with { Y = Transform.Position.Y - 0.5f });
            var name = label.Object.Copy(canvas.Object).Get<Text>()!;
            name.Value = FurniturePreset.Instance.Datas.First(row => row.prefab == piece.Name).name;
            name.Rect.AnchoredPosition = canvas.ScreenToLocal(new Vector2(below.X, below.Y), null)!.Value;
            name.Object.ActiveSelf = true;
        }
        HasNames = true;
    }

    static float Width(SceneObject piece) => piece.Child("Root") is null ? RoomWidth(piece) * Scale(piece) : piece.Get<Item>()!.dimensions.X * Cell;

    /// <summary>
    /// A room 10 wide keeps 0.155 and becomes 1.55 wide; one 20 wide gets 0.105 and becomes 2.1,
    /// the upper limit.
    /// </summary>
    static float Scale(SceneObject room) => MathF.Min(0.155f, 2.1f / RoomWidth(room));

    static float RoomWidth(SceneObject room) => room.Get<MeshRenderer>()!.Mesh!.Bounds.Size.X;
}
