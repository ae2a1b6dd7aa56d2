namespace Kelto.DormScene.Items.Placement;

/// <summary>Tile that shows the state of a cell in the furniture editor.</summary>
public sealed class PlacementTile : Component
{
    [Authored] public SpriteRenderer tileRenderer = null!;

    /// <summary>Sprite for an empty cell.</summary>
    [Authored] public Sprite free = null!;

    /// <summary>Sprite for a cell with furniture.</summary>
    [Authored] public Sprite taken = null!;

    /// <summary>Sprite for a cell below the object being moved, if the object fits there.</summary>
    [Authored] public Sprite fits = null!;

    /// <summary>Sprite for a cell below the object being moved, if the object does not fit there.</summary>
    [Authored] public Sprite no = null!;

    public void Show(Sprite sprite, float opacity) => (tileRenderer.Sprite, tileRenderer.Color) = (sprite, Color.White with { A = opacity });
}
