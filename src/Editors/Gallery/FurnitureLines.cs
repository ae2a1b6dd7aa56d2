using Item = Kelto.DormScene.Items.Item;

namespace Kelto.Editors;

/// <summary>Shows all furniture of the table <c>Furniture</c> in lines, with its names. The lines become smaller when there are more of them.</summary>
public sealed class FurnitureLines : Component
{
    /// <summary>
    /// Size of a grid cell, distance between two items, and minimum width of an item, all in meters. A narrower item would have no room for its name.
    /// </summary>
    const float Cell = 0.5f, Gap = 0.35f, MinWidth = 1.15f;

    /// <summary>Area that the camera shows, in meters.</summary>
    const float Width = 19.6f, Height = 9.3f;

    /// <summary>True to show floors, walls, views and corridors, as small models. False to show all other furniture.</summary>
    [Authored] public bool hasRooms;

    /// <summary>Template for the name of each item.</summary>
    [Authored] public Text label = null!;

    float LineHeight => hasRooms ? 1.45f : 3.1f;

    protected override void OnStarted() => Fill().Forget();

    async Task Fill()
    {
        // The positions of the names depend on the size of the canvas, which is known in the next frame.
        await Task.WhenAll(FurniturePreset.Instance.InitializeAsync(), MainThread.NextFrame());
        var rows = Array.FindAll(FurniturePreset.Instance.Datas, row => row.Part is not null == hasRooms);
        var templates = await Task.WhenAll(rows.Select(static row => Assets.Load<SceneObject>(row.prefab + ".prefab")));
        var pieces = rows.Zip(templates).Where(static piece => piece.Second is not null).Select(static piece => (Row: piece.First, Template: piece.Second!)).ToList();
        // Use the number of lines with which the furniture is largest.
        var (lines, scale) = Enumerable.Range(1, pieces.Count).Select(count => Divide(pieces, count))
            .Select(lines => (lines, MathF.Min(Width / lines.Max(LengthOf), Height / (lines.Count * LineHeight)))).MaxBy(static division => division.Item2);
        Transform.LocalScale = new Vector3(scale);
        foreach (var (i, line) in lines.Index())
        {
            var x = -LengthOf(line) / 2;
            foreach (var (row, template) in line)
            {
                var width = WidthOf(template);
                Place(template, new Vector3(x + width / 2, (lines.Count - 1 - i) * LineHeight, 0), row.name);
                x += width + Gap;
            }
        }
    }

    /// <summary>Divides the furniture into lines of about the same length.</summary>
    static List<List<(FurniturePreset Row, SceneObject Template)>> Divide(List<(FurniturePreset Row, SceneObject Template)> pieces, int count)
    {
        var (length, x) = (LengthOf(pieces), 0f);
        return [.. pieces.GroupBy(piece =>
        {
            x += WidthOf(piece.Template) + Gap;
            return (int)((x - Gap - WidthOf(piece.Template) / 2) / length * count);
        }).Select(static line => line.ToList())];
    }

    void Place(SceneObject template, Vector3 position, string name)
    {
        var copy = template.Copy(Object);
        var isOnWall = template.Get<BoxCollider>() is { Center.Y: 0 };
        copy.Transform.LocalPosition = position + Vector3.UnitY * (isOnWall ? 1.25f : 0);
        copy.Transform.LocalAngles = new Vector3(0, hasRooms ? 0 : 180, 0);
        if (hasRooms) copy.Transform.LocalScale = new Vector3(ScaleOf(template));
        // Each part of a room has its own sky, but the scene needs only one.
        foreach (var sky in copy.GetAllBelow<Sky>()) sky.Enabled = false;

        var canvas = (RectTransform)label.Transform.Parent!;
        var below = Camera.Main!.WorldToScreen(Transform.Position + position * Transform.LocalScale - Vector3.UnitY * (hasRooms ? 0.7f : 0.5f));
        var text = label.Object.Copy(canvas.Object).Get<Text>()!;
        text.Value = name;
        text.Rect.AnchoredPosition = canvas.ScreenToLocal(new Vector2(below.X, below.Y), null)!.Value;
        text.Object.ActiveSelf = true;
    }

    static float LengthOf(List<(FurniturePreset Row, SceneObject Template)> line) => line.Sum(static piece => WidthOf(piece.Template) + Gap) - Gap;

    static float WidthOf(SceneObject piece) => piece.Child("Root") is null ? RoomWidth(piece) * ScaleOf(piece) : MathF.Max(MinWidth, piece.Get<Item>()!.dimensions.X * Cell);

    static float ScaleOf(SceneObject room) => MathF.Min(0.155f, 2.1f / RoomWidth(room));

    static float RoomWidth(SceneObject room) => room.Get<MeshRenderer>()!.Mesh!.Bounds.Size.X;
}
