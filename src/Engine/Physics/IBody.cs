using Jitter2.Collision;
using Jitter2.LinearMath;

namespace Engine;

/// <summary>A convex shape at a place in the world. Its support points are given from there, turned as it stands.</summary>
interface IBody : ISupportMappable
{
    Vector3 Center { get; }
}
