using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>A convex shape in the world. Its support points are relative to <see cref="Center"/>, but rotated like the shape.</summary>
interface IBody : ISupportMappable
{
    Vector3 Center { get; }
}
