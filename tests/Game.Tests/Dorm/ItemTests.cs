using Item = Kelto.DormScene.Items.Item;

namespace Kelto.Tests;

public class ItemTests
{
    /// <summary>While a piece is moved about, its record is turned, and the piece itself is gone.</summary>
    [Fact]
    public void ACloneCanBeTurnedAndOutlivesItsPiece()
    {
        using var world = new World();
        var piece = new SceneObject("bench").Add<Item>();
        (piece.modelID, piece.dimensions, piece.stackPoints) = (23, new Cell(2, 1), [true, false]);
        var clone = piece.Clone();
        clone.stackPoints[0] = false;
        clone.aboveItem.Add(clone);
        piece.Object.DestroyNow();

        Assert.True(piece.stackPoints[0]);
        Assert.Same(clone, Assert.Single(piece.aboveItem));
        Assert.True(clone != null);
        Assert.Equal((23, new Cell(2, 1)), (clone!.modelID, clone.dimensions));
    }
}
