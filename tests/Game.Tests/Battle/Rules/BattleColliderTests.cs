/*
 * Checks the geometry of battle colliders: which points they contain and when two of them
 * intersect. Each test places colliders in a world of its own and compares results just inside and
 * just outside a border.
 */
namespace Kelto.Tests;

public sealed class BattleColliderTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test, so no collider is left over from
    /// another test.
    /// </summary>
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void BoxColliderFollowsRotationButNotScale()
    {
        var box = Place<BoxBattleCollider>(new Vector3(5, 1, 0));
        (box.center, box.size) = (new Vector3(0, 0.5f, 1), new Vector3(2, 1, 4));
        box.Transform.LocalAngles = new Vector3(0, 90, 0);
        box.Transform.LocalScale = new Vector3(3);

        // The centre of the box is 1 in front of the object. After the rotation, the front and the long side of the box point along the X axis.
        Assert.True(box.ContainPoint(new Vector3(7.9f, 1.9f, 0.9f)));
        Assert.False(box.ContainPoint(new Vector3(8.1f, 1.9f, 0)));
        Assert.False(box.ContainPoint(new Vector3(6, 1.9f, 1.1f)));
        Assert.False(box.ContainPoint(new Vector3(6, 2.1f, 0)));
        Assert.True(box.Contain2DPoint(new Vector3(6, 2.1f, 0)));
        // This is the world height of the top: 1 + 0.5 + half of the size 1.
        Assert.Equal(2, box.GetHeight());
    }

    [Fact]
    public void CollidersIntersectOnlyIfTheirHeightsOverlap()
    {
        var unit = Place<CylinderBattleCollider>(new Vector3(0, 1, 0));
        var rock = Place<BoxHDO>(Vector3.Zero);
        (rock.center, rock.size) = (new Vector3(0, 0.5f, 0), Vector3.One);
        Assert.Equal(2.5f, unit.GetHeight());
        // The top of the rock and the bottom of the unit are both at 1, and touching counts as
        // intersecting.
        Assert.True(unit.IntersectCollider(rock) && rock.IntersectCollider(unit));

        unit.Transform.Position = new Vector3(0, 1.01f, 0);
        Assert.False(unit.IntersectCollider(rock) || rock.IntersectCollider(unit));
        // A plain circle has no height, so the gap of 0.01 matters only to the cylinder.
        Assert.True(rock.IntersectCollider(new Circle(unit.Transform.Position, 0.5f)));
        Assert.False(rock.IntersectCollider(unit.cylinderCollider));

        rock.Object.DestroyNow();
        Assert.False(unit.IntersectCollider(rock));
    }

    [Fact]
    public void ColliderCanBeCheckedAtAnotherPosition()
    {
        var plank = Place<BoxBattleCollider>(new Vector3(50, 0, 0));
        (plank.center, plank.size) = (new Vector3(0, 0.5f, 0), new Vector3(4, 1, 1));
        var post = Place<CylinderBattleCollider>(new Vector3(2, 0, 0));

        Assert.True(plank.IntersectCollider(Vector3.Zero, 0, post));
        Assert.False(plank.IntersectCollider(Vector3.Zero, 90, post));
        // The given position is the centre of the box in height, so its top is at -0.1, below the
        // post.
        Assert.False(plank.IntersectCollider(new Vector3(0, -0.6f, 0), 0, post));
    }

    static T Place<T>(Vector3 position) where T : BattleCollider, new()
    {
        var placed = new SceneObject("collider");
        placed.Transform.Position = position;
        return placed.Add<T>();
    }
}
