namespace Kelto.DormScene.Items.Placement;

/// <summary>Tile that shows the state of a cell in the furniture editor.</summary>
public sealed class PlacementTile : Component
{
    [Authored] public SpriteRenderer tileRenderer = null!;

    /// <summary>Sprite for an empty cell.</summary>
    [Authored] public Sprite emptySprite = null!;

    /// <summary>Sprite for a cell with furniture.</summary>
    [Authored] public Sprite occupiedSprite = null!;

    /// <summary>Sprite for a cell below the object being moved, if the object fits there.</summary>
    [Authored] public Sprite fittingSprite = null!;

    /// <summary>Sprite for a cell below the object being moved, if the object does not fit there.</summary>
    [Authored] public Sprite blockedSprite = null!;

    public void Show(Sprite sprite, float opacity) => (tileRenderer.Sprite, tileRenderer.Color) = (sprite, Color.White with { A = opacity });
}
