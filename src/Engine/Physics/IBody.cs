using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>
/// A convex shape for collision tests. The physics library asks the shape for its farthest point in a direction. This point is relative to
/// <see cref="Center"/>, but its axes are those of the world.
/// </summary>
interface IBody : ISupportMappable
{
    Vector3 Center { get; }
}
