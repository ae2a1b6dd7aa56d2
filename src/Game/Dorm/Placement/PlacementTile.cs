namespace Kelto.DormScene.Items.Placement;

/// <summary>What players see of a cell while they furnish.</summary>
public sealed class PlacementTile : Component
{
    [Authored] public SpriteRenderer tileRenderer = null!;

    /// <summary>A cell where nothing stands, one where something does, and those under what is in hand.</summary>
    [Authored] public Sprite free = null!, taken = null!, fits = null!, no = null!;

    public void Show(Sprite look, float opacity) => (tileRenderer.Sprite, tileRenderer.Color) = (look, Color.White with { A = opacity });
}
