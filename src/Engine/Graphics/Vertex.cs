/*
 * Holds a vertex in the memory layout that the GPU reads, and blends two of them where an edge is
 * cut.
 */
using System.Runtime.InteropServices;

namespace Engine;

/// <summary>A vertex of a sprite or UI element, in the format of the GPU.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex(Vector3 position, Vector2 uv, uint color)
{
    public Vector3 Position = position;
    public Vector2 Uv = uv;
    public uint Color = color;

    public static Vertex Mix(in Vertex a, in Vertex b, float t)
    {
        var color = 0u;
        for (var shift = 0; shift < 32; shift += 8)
        {
            var (from, to) = (a.Color >> shift & 255, b.Color >> shift & 255);
            // The float keeps a falling channel from wrapping below zero, and 0.5 rounds to the
            // nearest step: 255 to 0 at 0.5 gives 128.
            color |= (uint)(from + ((float)to - from) * t + 0.5f) << shift;
        }
        return new Vertex(Vector3.Lerp(a.Position, b.Position, t), Vector2.Lerp(a.Uv, b.Uv, t), color);
    }
}
