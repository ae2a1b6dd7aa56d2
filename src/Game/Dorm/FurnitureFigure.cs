using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

/// <summary>A piece of furniture as a figure that turns under the finger. What a room itself consists of stays a picture.</summary>
public sealed class FurnitureFigure : Component
{
    [Authored] public FigureView figure = null!;
    [Authored] public Image picture = null!;

    /// <summary>By how many degrees it turns by itself in a second. What hangs on a wall faces the viewer.</summary>
    [Authored(Optional = true)] public float Spin;

    readonly Latest icon = new(), template = new();

    /// <param name="showSize">Told the columns and rows that it covers; null for a part of a room.</param>
    public void Show(FurniturePreset row, Action<Cell?> showSize)
    {
        picture.Alpha = 0;
        figure.Spin = row.property == FurnitureProperty.WallObject ? 0 : Spin;
        icon.Take(row.LoadFurnitureIcon(), sprite => picture.Sprite = sprite).Forget();
        template.Take(ShowModel(row), size =>
        {
            picture.Alpha = size is null ? 1 : 0;
            showSize(size);
        }).Forget();
    }

    public void Hide()
    {
        template.Drop();
        figure.Hide();
    }

    async Task<Cell?> ShowModel(FurniturePreset row)
    {
        var key = row.Part is null ? $"{row.prefab}.prefab" : "";
        return await figure.ShowThing(key) ? (await AddressableTools.LoadAssetAsync<SceneObject>(key))?.Get<Item>()?.dimensions : null;
    }
}
