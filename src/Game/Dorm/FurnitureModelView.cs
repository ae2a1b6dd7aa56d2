using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

/// <summary>Shows furniture as a 3D model that the player can turn by dragging. Floors, walls and other parts of the room are shown as an image.</summary>
public sealed class FurnitureModelView : Component
{
    [Authored] public FigureView figure = null!;
    [Authored] public Image picture = null!;

    /// <summary>Speed of the automatic rotation, in degrees per second. Furniture for walls does not rotate and faces the viewer.</summary>
    [Authored(Optional = true)] public float Spin;

    readonly LatestLoad icon = new(), template = new();

    /// <summary>Shows a furniture item.</summary>
    /// <param name="showSize">Receives the number of columns and rows that the furniture covers; null for a part of the room, such as a floor.</param>
    public void Show(FurniturePreset row, Action<Cell?> showSize)
    {
        picture.Alpha = 0;
        figure.Spin = row.property == FurnitureProperty.WallObject ? 0 : Spin;
        icon.Run(row.LoadFurnitureIcon(), sprite => picture.Sprite = sprite).Forget();
        template.Run(ShowModel(row), size =>
        {
            picture.Alpha = size is null ? 1 : 0;
            showSize(size);
        }).Forget();
    }

    public void Hide()
    {
        template.Cancel();
        figure.Hide();
    }

    async Task<Cell?> ShowModel(FurniturePreset row)
    {
        var key = row.Part is null ? $"{row.prefab}.prefab" : "";
        return await figure.ShowObject(key) ? (await AddressableTools.LoadAssetAsync<SceneObject>(key))?.Get<Item>()?.dimensions : null;
    }
}
