namespace Kelto.DormScene.Items.Placement;

/// <summary>Tile that shows the state of a cell in the furniture editor.</summary>
public sealed class PlacementTile : Component
{
    [Authored] public SpriteRenderer tileRenderer = null!;

    /// <summary>Sprites for an empty cell and for a cell with furniture.</summary>
    [Authored] public Sprite free = null!, taken = null!;

    /// <summary>Sprites for a cell below the object being moved, if the object fits there and if it does not.</summary>
    [Authored] public Sprite fits = null!, no = null!;

    public void Show(Sprite sprite, float opacity) => (tileRenderer.Sprite, tileRenderer.Color) = (sprite, Color.White with { A = opacity });
}
